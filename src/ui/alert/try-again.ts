import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { FAILED, LookedUp, lookUp, patiently } from '@app/core/look-up';
import { AlertUtil } from './alert.service';

/** For what a step can't go on without: the user reads what is missing, and can have it asked for again. */
@Injectable({ providedIn: 'root' })
export class TryAgain {
  private readonly alerts = inject(AlertUtil);
  private readonly translate = inject(TranslateService);

  /** Asks as often as the user wants, and has failed once they give up. `name` is the label key of what is looked up. */
  async until<T>(name: string, ask: () => Promise<T>): Promise<LookedUp<T>> {
    for (;;) {
      const answer = await this.alerts.while(() => lookUp(patiently(ask)));
      if (answer !== FAILED || !(await this.offer(name))) return answer;
    }
  }

  /** True when the user wants to try again. */
  offer(...names: string[]): Promise<boolean> {
    const missing = names.map((name) => this.translate.instant(name)).join('\n');
    return this.alerts.confirm('syncData_failed', missing, 'common_labelCancel', 'common_tryAgain');
  }
}

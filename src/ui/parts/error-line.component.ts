import { Component, computed, inject, input } from '@angular/core';
import { FieldTree } from '@angular/forms/signals';
import { TranslateService } from '@ngx-translate/core';
import { wordsOf } from '../forms/shown-error';
import { IconComponent } from './icon.component';

/** Says what is wrong: a `text`, or the first error `of` a touched field or group that has no line of its own. Takes no room otherwise. */
@Component({
  selector: 'app-error-line',
  imports: [IconComponent],
  template: `
    @if (words()) {
      <p [attr.role]="announce() ? 'alert' : null">
        <app-icon name="warn" [size]="16" />
        <span>{{ words() }}</span>
      </p>
    }
  `,
  host: { '[hidden]': '!words()' },
  styles: `
    :host(:not([hidden])) {
      display: block;
    }
    p {
      display: flex;
      gap: 6px;
      color: var(--wrong);
      font-size: var(--text-s);
      line-height: 1.4;
      overflow-wrap: anywhere;
    }
    app-icon {
      margin-block-start: 0.125em;
    }
  `,
})
export class ErrorLineComponent {
  private readonly translate = inject(TranslateService);

  readonly text = input<string | null>();
  readonly of = input<FieldTree<unknown>>();
  /** Whether a screen reader reads it out as it appears. */
  readonly announce = input(true);

  protected readonly words = computed(() => {
    const state = this.of()?.();
    return this.text() || wordsOf(state?.touched() ? state.errors()[0] : undefined, this.translate);
  });
}

import { Component, inject, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { Navigator } from '@app/ui/navigation/navigator';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';

/** In the header of the booking's pages: leads a signed-in user to the pickups that were booked before. */
@Component({
  selector: 'app-history-button',
  imports: [IconButtonComponent, TranslatePipe],
  template: `
    @if (!globals.isGuest()) {
      <button appIconButton icon="list" [label]="'schedule_pickupHistory' | translate" (click)="showHistory()"></button>
    }
  `,
})
export class HistoryButtonComponent {
  private readonly navigator = inject(Navigator);
  protected readonly globals = inject(Globals);

  readonly opened = output();

  protected async showHistory(): Promise<void> {
    this.opened.emit();
    await this.navigator.forward('/schedule-pickup-history-list');
  }
}

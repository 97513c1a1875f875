/*
 * Puts a yes-or-skip question in a popover and closes it with the answer. Both buttons call one
 * method with a fixed string, which goes on to Overlays as the result. The component neither
 * requests the permission nor stores the answer, so acting on it is up to whoever opened the
 * popover.
 */
import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { Result } from '@app/ui/navigation/screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';

/** Asks whether the app may use the position, and tells what for, before the system asks. */
@Component({
  selector: 'app-locationaccess-popover',
  imports: [ButtonBarComponent, ButtonComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame icon="pin" [heading]="'locationaccess_title' | translate">
      <p>{{ 'locationaccess_desc' | translate }}</p>
      <app-button-bar>
        <button appButton (click)="allowAccessYesSkip('allow')">{{ 'common_allowaccess' | translate }}</button>
        <button appButton look="quiet" (click)="allowAccessYesSkip('skip')">{{ 'common_skip' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
})
export class LocationAccessPopoverPage {
  private readonly overlays = inject(Overlays);

  /**
   * The type of the answer depends on the popover's name, so the name here and the one given to
   * close have to stay the same.
   */
  allowAccessYesSkip(answer: Result<'locationaccess-popover'>): Promise<void> {
    return this.overlays.close('locationaccess-popover', answer);
  }
}

/*
 * Lists the steps for granting the position later and closes with 'ok' or 'back'. The template
 * translates the heading, the text and the step keys, and both buttons hand a fixed answer to the
 * one closing method. Nothing here navigates or changes a permission; what follows from the answer
 * is up to the opener.
 */
import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { Result } from '@app/ui/navigation/screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';

/** Tells who doesn't want the app to use the position how to allow it later. */
@Component({
  selector: 'app-locationaccess-skip-popover',
  imports: [ButtonBarComponent, ButtonComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame [heading]="'locationaccess_skip_title' | translate">
      <div class="prose">
        <p>{{ 'locationaccess_skip_desc' | translate }}</p>
        <ul>
          @for (step of steps; track step) {
            <li>{{ step | translate }}</li>
          }
        </ul>
      </div>
      <app-button-bar>
        <button appButton (click)="skipSelection('ok')">{{ 'common_labelOk' | translate }}</button>
        <button appButton look="quiet" (click)="skipSelection('back')">{{ 'common_back' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
})
export class LocationAccessSkipPopoverPage {
  private readonly overlays = inject(Overlays);

  /**
   * Translation keys, shown in this order. They also serve as the loop's track values, so a key
   * must not occur twice. With ngx-translate's defaults, a key that the translations lack appears
   * on screen as it is.
   */
  readonly steps = ['locationaccess_skip_opensetings', 'locationaccess_skip_tapapp', 'locationaccess_skip_tappermission'];

  skipSelection(answer: Result<'locationaccess-skip-popover'>): Promise<void> {
    return this.overlays.close('locationaccess-skip-popover', answer);
  }
}

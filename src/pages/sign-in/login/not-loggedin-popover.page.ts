import { Component, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Overlays } from '@app/ui/navigation/overlays';
import { Result } from '@app/ui/navigation/screens';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';

/** Tells a guest that there is more to be had with an account. */
@Component({
  selector: 'app-not-loggedin-popover',
  imports: [ButtonBarComponent, ButtonComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame icon="user" [heading]="'common_notloggedin' | translate">
      <p>{{ 'common_login_additionalfeatures' | translate }}</p>
      <app-button-bar>
        <button appButton (click)="actionClicked('loginsignup')">{{ 'common_loginsignup' | translate }}</button>
        <button appButton look="quiet" (click)="actionClicked('cancel')">{{ 'common_labelCancel' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
})
export class NotLoggedinPopoverPage {
  private readonly overlays = inject(Overlays);

  protected actionClicked(answer: Result<'not-loggedin-popover'>): Promise<void> {
    return this.overlays.close('not-loggedin-popover', answer);
  }
}

/*
 * Shows a popover whose icon and texts suit the kind of biometrics on the device, and reports the
 * user's choice by closing it. It switches nothing on itself: that is up to whoever opened the
 * popover and gets the result.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconName } from '@app/ui/parts/icons';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';

interface Offer {
  icon: IconName;
  /** Label keys. */
  text: string;
  button: string;
}

/**
 * Stands in for any type without an entry of its own, including none.
 */
const FINGERPRINT: Offer = { icon: 'fingerprint', text: 'login_fingerprintId', button: 'common_enableBiometricID' };
/**
 * Partial makes a lookup possibly undefined, so the compiler knows that a fallback is called for.
 */
const OFFERS: Partial<Record<string, Offer>> = {
  [AppConstants.BIOMETRICS_FACE]: { icon: 'face', text: 'login_faceId', button: 'account_enablefaceid' },
  [AppConstants.BIOMETRICS_TOUCH]: { icon: 'fingerprint', text: 'login_touchId', button: 'account_enabletouchid' },
};

/** Offers a new user to sign in by face or finger from now on. */
@Component({
  selector: 'app-registration-fingerprint',
  imports: [ButtonBarComponent, ButtonComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame [icon]="offer().icon" [heading]="'login_quickerLogin' | translate">
      <p>{{ offer().text | translate }}</p>
      <app-button-bar>
        <button appButton (click)="enableBioMetrics()">{{ offer().button | translate }}</button>
        <button appButton look="quiet" (click)="skip()">{{ 'common_skip' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
})
export class RegistrationFingerprintPage {
  private readonly overlays = inject(Overlays);

  readonly isType = input<string>();
  /**
   * BIOMETRICS_FACE gives the offer with the face icon. Without a type the lookup uses an empty
   * key, finds nothing and ends at FINGERPRINT.
   */
  protected readonly offer = computed(() => OFFERS[this.isType() ?? ''] ?? FINGERPRINT);

  protected enableBioMetrics(): Promise<void> {
    // The true is what tells this choice from skip(), which closes the same overlay without a
    // result.
    return this.overlays.close('registration-fingerprint', true);
  }

  protected skip(): Promise<void> {
    return this.overlays.close('registration-fingerprint');
  }
}

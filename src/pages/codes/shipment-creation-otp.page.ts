import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CodeEntry } from '@app/shared/verification/code-entry';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { CodeEntryComponent } from '@app/ui/parts/code-entry.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';

/** Has a guest prove the mobile number to which a code was sent; closes with true once the backend has accepted the code. */
@Component({
  selector: 'app-shipment-creation-otp',
  imports: [CodeEntryComponent, DrawerFrameComponent, TranslatePipe],
  template: `
    <app-drawer-frame full [heading]="'shipmentotp_oneTimePassword' | translate">
      <h2 class="title">{{ 'registration_verifyYou' | translate }}</h2>
      <app-code-entry [entry]="entry" />
    </app-drawer-frame>
  `,
})
export class ShipmentCreationOtpPage {
  private readonly codes = inject(OneTimeCodes);
  private readonly overlays = inject(Overlays);

  readonly userMobileNo = input.required<string>();
  readonly userMobileNoCtryCd = input.required<string>();

  protected readonly entry = new CodeEntry({
    receiver: () => this.userMobileNo(),
    countryCd: () => this.userMobileNoCtryCd(),
    verify: (code) => this.verifyOTP(code),
    accepts: (code) => !Number.isNaN(parseInt(code, 10)),
    stopsWhenExpired: true,
    refusalStays: Infinity,
    solveCaptcha: () => this.makeRoomForCaptcha(),
  });

  private async verifyOTP(code: string): Promise<void> {
    await this.codes.verifySMSActivationCode(this.userMobileNo(), code, this.userMobileNoCtryCd());
    await this.overlays.close('shipment-creation-otp', true);
  }

  /** The code that is sent after it is asked for in a new drawer. */
  private async makeRoomForCaptcha(): Promise<boolean> {
    await this.overlays.close('shipment-creation-otp', 'captcha');
    return false;
  }
}

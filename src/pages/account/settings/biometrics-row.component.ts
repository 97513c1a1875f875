/*
 * Shows one switch row whose position lives in a signal. The constructor starts a check that
 * nobody waits for: it asks for the sensor first and for the stored choice second, and the row
 * stays disabled until both have answered. A tap moves the signal at once and takes it back when
 * the choice couldn't be stored.
 */
import { Component, inject, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { SwitchRowComponent } from '@app/ui/parts/switch-row.component';

/** Switches the sign-in by face or finger on and off; it can't be used on a phone without a sensor. */
@Component({
  selector: 'app-biometrics-row',
  imports: [SwitchRowComponent, TranslatePipe],
  template: `
    <app-switch-row
      icon="fingerprint"
      [heading]="biometryEnableLabel | translate"
      [disabled]="!isFingerPrintSensorAvailable()"
      [checked]="enableFingerPrintLogin()"
      (checkedChange)="saveFingerprintToggle($event)"
    />
  `,
  host: { class: 'line ruled' },
})
export class BiometricsRowComponent {
  private readonly alerts = inject(AlertUtil);
  private readonly fingerPrints = inject(FingerPrintService);

  protected readonly biometryEnableLabel = this.fingerPrints.getEnableBiometryLabel();
  protected readonly isFingerPrintSensorAvailable = signal(false);
  protected readonly enableFingerPrintLogin = signal(false);

  constructor() {
    this.doFingerPrintCheck().catch((error: unknown) => console.error("The phone's sensor couldn't be asked", error));
  }

  protected async saveFingerprintToggle(isOn: boolean): Promise<void> {
    // Set before the waiting starts, so that taking it back below is a real change of the signal
    // and moves the switch.
    this.enableFingerPrintLogin.set(isOn);
    try {
      // The user may have removed their face or finger from the phone since the page opened.
      if (!isOn || (await this.fingerPrints.isFingerprintSensorAvailable())) return await this.fingerPrints.setUserFingerPrint(isOn);
      await this.fingerPrints.alertBiometryError();
    } catch (error) {
      await this.alerts.showSystemError('Account', 'Account:saveFingerprintToggle()', error);
    }
    // Reached after a missing sensor and after a caught error, since the successful path returns
    // inside the try.
    this.enableFingerPrintLogin.set(!isOn);
  }

  private async doFingerPrintCheck(): Promise<void> {
    if (!(await this.fingerPrints.isFingerprintSensorAvailable())) return;
    this.enableFingerPrintLogin.set((await this.fingerPrints.getUsersFingerPrint()).available);
    // Comes last, so that the switch can't be tapped before it shows the stored choice.
    this.isFingerPrintSensorAvailable.set(true);
  }
}

import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { FingerPrintService } from '@app/shared/sign-in/finger-print.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { NewerRelease } from '../newer-release';
import { CountryAlerts } from './country-alerts';
import { MandatoryAddress } from './mandatory-address';

/** What the app has to say after a start or a sign-in, one thing after the other. */
@Injectable({ providedIn: 'root' })
export class DashboardPrompts {
  private readonly alerts = inject(AlertUtil);
  private readonly countryAlerts = inject(CountryAlerts);
  private readonly fingerPrint = inject(FingerPrintService);
  private readonly globals = inject(Globals);
  private readonly mandatoryAddress = inject(MandatoryAddress);
  private readonly overlays = inject(Overlays);
  private readonly release = inject(NewerRelease);
  private last = Promise.resolve();

  show(): void {
    this.inTurn(() => this.showUpdateAlert());
    this.inTurn(() => this.launchFingerPrintConfig());
    this.inTurn(() => this.accCreatedSuccessfully());
  }

  /** The alerts of the country, when there are any; once, however many pages ask for them. */
  showCountryAlerts(): void {
    this.inTurn(() => this.countryAlerts.showWhenDue());
  }

  private inTurn(prompt: () => Promise<void>): void {
    this.last = this.last.then(prompt).catch((error: unknown) => console.error('DashboardPrompts: not shown', error));
  }

  /** Offers the release that the start has found, once. */
  private async showUpdateAlert(): Promise<void> {
    if (!(await this.globals.getOptionalUpdate()) || (await this.globals.getNeverAskAgain())) return;
    const answer = await this.alerts.showAlertWithCustomButtons({
      header: 'appUpdate_popup_title',
      message: 'optionalUpdate_popup_content',
      buttons: ['common_labelCancel', 'common_btnUpdate'],
    });
    if (!answer) return;
    await this.globals.setNeverAskAgain(true);
    if (answer === 'common_btnUpdate') await this.release.install();
  }

  /** Offers to sign in by face or finger from now on. A sensor that can't tell what it reads is asked again another time. */
  private async launchFingerPrintConfig(): Promise<void> {
    if (!this.globals.generalSettings().isFingerprintRegistration) return;
    if (await this.fingerPrint.isFingerprintSensorAvailable().catch(() => false)) {
      const isType = await this.fingerPrint.getFingerprintSensorType().catch(() => 'none');
      if (isType === 'none') return;
      const accepted = await this.overlays.popover('registration-fingerprint', { isType });
      if (accepted === true) await this.fingerPrint.setUserFingerPrint(true);
    }
    this.globals.setGeneralSettings({ isFingerprintRegistration: false });
  }

  private async accCreatedSuccessfully(): Promise<void> {
    if (this.globals.isGuest() || !this.globals.generalSettings().isNewUserRegistered) return;
    this.globals.setGeneralSettings({ isNewUserRegistered: false });
    await this.alerts.showAlert('registration_accCreated');
    if (await this.mandatoryAddress.verifyMandateAddress(true)) await this.launchFingerPrintConfig();
  }
}

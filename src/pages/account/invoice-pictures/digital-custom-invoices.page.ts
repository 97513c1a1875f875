/*
 * Edits the signature, signer and logo of the user's settings and sends the entries that differ.
 * Data runs from saved, the loaded settings, through stored to model, the copy that the form
 * writes to; changes compares the last two. A save goes to the backend first, then to the phone's
 * own copy, and then leaves the page.
 */
import { Component, computed, inject, linkedSignal, resource } from '@angular/core';
import { form, hidden } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { USERSETTING } from '@app/core/constants/sync-module-names';
import { AttachmentFile } from '@app/core/records/attachment';
import { UserSetting } from '@app/core/records/user-setting';
import { validateNonASCIIInput } from '@app/core/utils/string-util';
import { ProfileService } from '@app/services/account/profile.service';
import { DataSets } from '@app/services/sync/data-sets';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { refusedIn } from '@app/shared/places/characters';
import { UploadCardComponent } from '@app/shared/pictures/upload-card.component';
import { UserSettingsDao } from '@app/storage/dao/user-settings.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, rule } from '@app/ui/forms/rules';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { injectReturnToSettings } from '../return-to-settings';
import { changesBetween, picturesOf } from './invoice-pictures';

/** Keeps the signature, its signer and the company logo for paperless customs invoices in the user's settings. */
@Component({
  selector: 'app-digital-custom-invoices',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    FORM_PARTS,
    IonContent,
    NoticeComponent,
    PageHeaderComponent,
    PendingComponent,
    TranslatePipe,
    UploadCardComponent,
  ],
  templateUrl: './digital-custom-invoices.page.html',
})
export class DigitalCustomInvoicesPage {
  private readonly alerts = inject(AlertUtil);
  private readonly dataSets = inject(DataSets);
  private readonly profile = inject(ProfileService);
  private readonly sync = inject(DataSyncService);
  private readonly userSettings = inject(UserSettingsDao);
  private readonly check = injectCheckForm();
  /**
   * The test is a function because isUnchanged is a field set further down; it has no value yet
   * while this line runs.
   */
  private readonly returnToSettings = injectReturnToSettings('digital-custom-invoices', () => !this.isUnchanged());

  protected readonly saved = resource({ loader: () => this.checkSavedDigitals() });
  /**
   * Reading value() of a failed resource throws, hence hasValue. Until there is a value, all
   * entries are empty.
   */
  private readonly stored = computed(() => picturesOf(this.saved.hasValue() ? this.saved.value() : {}));
  /**
   * Can be written by the form, yet starts afresh from stored whenever that changes, so a reload
   * replaces what was entered.
   */
  private readonly model = linkedSignal(this.stored);
  private readonly changes = computed(() => changesBetween(this.stored(), this.model()));

  protected readonly fields = form(this.model, ({ uploadedDigitalSignature, signerName, signerTitle }) => {
    for (const entry of [signerName, signerTitle]) {
      // A hidden field doesn't count towards the validity of the form, so a user without a
      // signature can save a logo although name and title are mandatory.
      hidden(entry, { when: ({ valueOf }) => !valueOf(uploadedDigitalSignature).length });
      mandatory(entry);
      rule(entry, (text) => refusedIn(text, validateNonASCIIInput));
    }
  });
  protected readonly isUnchanged = computed(() => !Object.keys(this.changes()).length);
  protected readonly sending = new Attempt();

  /** The signer goes with a removed signature, and stays when it is replaced. */
  protected signatureChanged(files: AttachmentFile[]): void {
    // Files are left after a replacement, so name and title stay as they are.
    if (files.length) return;
    // Besides emptying the text, reset marks the field as untouched, so it starts anew if a
    // signature is added later.
    for (const entry of [this.fields.signerName, this.fields.signerTitle]) entry().reset('');
  }

  protected save(): Promise<void> {
    return this.sending.run(async () => {
      // An invalid form and an unchanged one both end here, without a request and without leaving
      // the page.
      if (!(await this.check(this.fields)) || this.isUnchanged()) return;
      // Taken once, so that the backend and the phone get the same entries even if the form
      // changes during the request. A title edited from Owner to Gérant gives { signatureTitle:
      // 'Gérant' }.
      const changes = this.changes();
      try {
        await this.alerts.while(async () => {
          // Goes first: if it throws, the phone's copy isn't written and doesn't claim a change
          // that the backend lacks.
          await this.profile.updateUserSettingsOnline(changes);
          await this.userSettings.update(changes);
        });
      } catch (error) {
        // Returns before the page is left, so what was entered is still there for another try.
        return this.alerts.showSystemError('DigitalCustomInvoicesPage', 'DigitalCustomInvoicesPage:save()', error);
      }
      // Not awaited, so leaving the page doesn't wait for the sync.
      void this.sync.adhocSync(USERSETTING);
      await this.returnToSettings();
    });
  }

  private async checkSavedDigitals(): Promise<UserSetting> {
    // An error here puts the resource into its error state, which the page can tell from settings
    // without pictures.
    await this.dataSets.refresh(USERSETTING);
    return this.userSettings.getUserSetting();
  }
}

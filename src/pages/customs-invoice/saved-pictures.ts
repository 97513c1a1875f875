import { inject, Injectable } from '@angular/core';
import { USERSETTING } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { ShipmentInvoice } from '@app/core/records/shipment-invoice';
import { UserSetting } from '@app/core/records/user-setting';
import { ProfileService } from '@app/services/account/profile.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { UserSettingsDao } from '@app/storage/dao/user-settings.dao';

/** The signature and logo in the user's settings. They are a convenience, so a failure is only logged. */
@Injectable({ providedIn: 'root' })
export class SavedPictures {
  private readonly globals = inject(Globals);
  private readonly profile = inject(ProfileService);
  private readonly settings = inject(UserSettingsDao);
  private readonly sync = inject(DataSyncService);

  async load(): Promise<UserSetting | undefined> {
    if (this.globals.isGuest()) return undefined;
    try {
      const saved = (await this.profile.getUserSettingsOnline())?.at(0);
      return saved?._id ? saved : undefined;
    } catch (error) {
      console.error('The saved signature and logo could not be loaded', error);
      return undefined;
    }
  }

  /** A picture that the invoice doesn't have stays in the settings as it is. */
  async performSaveDigitalsToUserSettings(invoice: ShipmentInvoice): Promise<void> {
    const signature = invoice.uploadedDigitalSignature.at(0)?.fileDetails;
    const logo = invoice.uploadedCompanyLogo.at(0)?.fileDetails;
    const changes: UserSetting = {
      ...(signature && {
        signature: signature.attachment,
        signatureMimeType: signature.mimeType,
        signatureFileName: signature.fileName,
        signatureName: signature.name,
        signatureTitle: signature.title,
      }),
      ...(logo && { logo: logo.attachment, logoMimeType: logo.mimeType, logoFileName: logo.fileName }),
    };
    try {
      await this.profile.updateUserSettingsOnline(changes);
      await this.settings.update({ ...changes, _id: this.globals.currentUser().userId });
      await this.sync.adhocSync(USERSETTING);
    } catch (error) {
      console.error('The signature and logo could not be saved', error);
    }
  }
}

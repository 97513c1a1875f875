import { inject, Injectable, signal } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { patiently } from '@app/core/look-up';
import { AddressBookService } from '@app/services/places/address-book.service';
import { SecurityService } from '@app/services/session/security.service';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { Overlays } from '@app/ui/navigation/overlays';

/** Whether the user still has to save an address, and the drawer for it. */
@Injectable()
export class FirstAddress {
  private readonly addressBook = inject(AddressBookService);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly security = inject(SecurityService);
  private readonly sync = inject(DataSyncService);

  readonly isAddAdress = signal(false);

  /** True when the user has an address. What was known stays when the backend can't be asked. */
  async checkExistAddress(): Promise<boolean> {
    if (!this.security.userAlreadyLogin()) return false;
    try {
      const addresses = await patiently(() => this.addressBook.getUserAddressesOnline());
      this.isAddAdress.set(addresses?.length === 0);
      if (addresses?.length !== 0) this.globals.setGeneralSettings({ isNewAccountForAddAddress: false });
      return !!addresses?.length;
    } catch {
      return false;
    }
  }

  async addAddress(): Promise<void> {
    await this.overlays.drawer('add-address-new', {
      addressPage: AppConstants.ADDRBOOK_TYPE_ADDRESSBOOK,
      addressType: AppConstants.ADDRBOOK_TYPE_ADDRESSBOOK_PA,
    });
    await this.checkExistAddress();
  }

  /** Shipments are found by address, so a change of the address book may bring others. */
  async reloadLocations(): Promise<void> {
    if (!(await this.checkExistAddress())) return;
    await this.sync.adhocSync(SyncModules.USERADDRESS);
    this.events.publish(AppConstants.EVENT_SYNCH_COMPLETE, [SyncModules.USERADDRESS]);
    this.events.publish(AppConstants.EVENT_RELOAD_TOMESHIPMETS);
  }
}

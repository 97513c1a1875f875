import { inject, Injectable } from '@angular/core';
import { EVENT_RELOAD_LOCATIONS } from '@app/core/constants/channels';
import { USERADDRESS } from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { UserAddress } from '@app/core/records/user-address';
import { AddressBookService } from '@app/services/places/address-book.service';
import { DataSets } from '@app/services/sync/data-sets';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';

/** Keeps the address book on the phone in step with the backend's, and tells everybody when it has changed. */
@Injectable({ providedIn: 'root' })
export class AddressBook {
  private readonly backend = inject(AddressBookService);
  private readonly dataSets = inject(DataSets);
  private readonly events = inject(Events);
  private readonly table = inject(UserAddressDao);

  /** For a phone that may not have the book yet. */
  fetch(): Promise<void> {
    return this.dataSets.refresh(USERADDRESS);
  }

  /** For an entry that the backend has taken. */
  async store(entry: UserAddress): Promise<void> {
    await this.dataSets.change(USERADDRESS, () => this.table.saveOrUpdate([entry]));
    this.events.publish(EVENT_RELOAD_LOCATIONS);
  }

  async setDefaultAddress(id: string): Promise<void> {
    await this.makeDefault(id);
    this.events.publish(EVENT_RELOAD_LOCATIONS);
  }

  /** Where that leaves the user without a default address, the first own one becomes it. */
  async deleteUserAddress({ _id = '', isMyAddress = 'N' }: UserAddress): Promise<void> {
    await this.backend.deleteUserAddressOnline(_id, isMyAddress);
    const heir = await this.dataSets.change(USERADDRESS, () => this.table.deleteData(_id));
    if (heir) await this.makeDefault(heir).catch((error: unknown) => console.error('No address became the default', error));
    this.events.publish(EVENT_RELOAD_LOCATIONS);
  }

  private async makeDefault(id: string): Promise<void> {
    await this.backend.setUserDefaultAddressOnline(id);
    await this.dataSets.change(USERADDRESS, () => this.table.setAsDefault(id));
  }
}

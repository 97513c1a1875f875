import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { AddressBookService } from '@app/services/places/address-book.service';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { Overlays } from '@app/ui/navigation/overlays';

/** Shipments to a user are found by the user's address: who is new needs one, and in some countries everybody does. */
@Injectable({ providedIn: 'root' })
export class MandatoryAddress {
  private readonly addressBook = inject(AddressBookService);
  private readonly addresses = inject(UserAddressDao);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);

  private asking?: Promise<boolean>;

  /** Asks for the address when it is wanted and there is none; false when the user gives none. Fails when nobody can tell. */
  verifyMandateAddress(isNewUserRegistered = false): Promise<boolean> {
    return (this.asking ??= this.verify(isNewUserRegistered).finally(() => (this.asking = undefined)));
  }

  private async verify(isNewUserRegistered: boolean): Promise<boolean> {
    const isWanted = !this.globals.isGuest() && this.globals.generalSettings().mandateAddressRegistration === AppConstants.INDICATOR_YES;
    if (!isWanted && !isNewUserRegistered) return true;
    await this.checkAddressSync();
    return (await this.addresses.getUserProfileAddress()).length > 0 || this.promptUserToAddAddress(isNewUserRegistered);
  }

  /** A phone without any address may just not have fetched them. */
  private async checkAddressSync(): Promise<void> {
    if (await this.addresses.verifyUserAddressDataExist()) return;
    const addresses = await this.addressBook.getUserAddressesOnline();
    if (!addresses) throw new Failure('No address book');
    await this.addresses.replaceAll(addresses);
  }

  private async promptUserToAddAddress(isNewUserRegistered: boolean): Promise<boolean> {
    const saved = await this.overlays.drawer('add-address-new', {
      addressPage: AppConstants.ADDRBOOK_TYPE_ADDRESSBOOK,
      addressType: AppConstants.ADDRBOOK_TYPE_ADDRESSBOOK_PA,
      isAddressMandate: true,
      isNewUserRegistered,
    });
    if (saved) this.events.publish(AppConstants.EVENT_ADDRESS_SAVED);
    return !!saved;
  }
}

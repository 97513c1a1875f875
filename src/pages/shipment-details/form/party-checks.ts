import { inject, Injectable } from '@angular/core';
import { ADDRESS_PII, ADDRESS_VATTAXID } from '@app/core/constants/address-fields';
import { Globals } from '@app/core/globals/globals';
import { AddressSetting } from '@app/core/records/address-setting';
import { CacheService } from '@app/services/country/cache.service';
import { AddressBookService } from '@app/services/places/address-book.service';
import { UlvoService } from '@app/services/places/ulvo.service';
import { dialledCountry } from '@app/shared/places/dialled-country';
import { AddressSettingsDao } from '@app/storage/dao/address-settings.dao';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { markLengths, Party, partyAt, settingsFor, Side } from './party';
import { ShipmentFlow } from './shipment-flow';

/** Holds addresses against the rules of their country, and proposes the user's own as the sender. Rules that can't be read don't apply. */
@Injectable()
export class PartyChecks {
  private readonly addressBook = inject(AddressBookService);
  private readonly addresses = inject(UserAddressDao);
  private readonly addressSettings = inject(AddressSettingsDao);
  private readonly cache = inject(CacheService);
  private readonly flow = inject(ShipmentFlow);
  private readonly globals = inject(Globals);
  private readonly ulvo = inject(UlvoService);
  private filling?: Promise<void>;

  /** Fetches the address book of a user whose phone has none yet. */
  checkAddressSync(): void {
    if (!this.globals.isGuest())
      this.filling = this.fillAddressBook().catch((error: unknown) => console.error('The address book could not be fetched', error));
  }

  /** For an address that doesn't come from the address form. */
  async checked(party: Party, side: Side): Promise<Party> {
    return markLengths(party, await this.settingsOf(party, side));
  }

  /** The user at their default address in their own country, if they have one. Fails when the country's tax rules can't be had. */
  async defaultSender(): Promise<Party | undefined> {
    await this.filling;
    const address = await this.defaultAddress().catch((error: unknown) => console.error('The default address could not be read', error));
    if (!address) return undefined;
    const { userEmail, userMobileNo = '' } = this.globals.currentUser();
    const phoneNoCtryCd = dialledCountry(userMobileNo, this.globals.countryCd(), this.cache.countryList())?.CtryCd;
    const name = this.globals.getUserFullName().trim();
    const sender = {
      ...partyAt({ ...address, name, shippingEmail: userEmail, phoneNo: userMobileNo, phoneNoCtryCd }),
      isAddAddress: false,
    };
    return this.withTaxRules(await this.checked(sender, 'origin'));
  }

  private async defaultAddress() {
    if (!(await this.addresses.checkFirstDefaultAddress())) return undefined;
    return (await this.addresses.getFirstDefaultAddressNew(this.globals.countryCd())).at(0);
  }

  /** The address form would ask for these numbers; the default address hasn't passed it. */
  private async withTaxRules(sender: Party): Promise<Party> {
    const taxSettings = (await this.ulvo.getAddressTaxDetails(sender.address.ctryCd))?.taxIDPIISettings;
    if (!taxSettings) return sender;
    const isVATExempt =
      taxSettings.vatTaxIdFieldForSPPrivate === 'Y' &&
      this.flow.service().isShipmentDomestic === 'Y' &&
      this.globals.generalSettings().shipmentCreationDisableVAT22 === 'Y';

    const checked = { ...sender, address: { ...sender.address } };
    const { address } = checked;
    for (const { name, mandatory } of await this.settingsOf(sender, 'origin')) {
      if (name === ADDRESS_VATTAXID) {
        address.isVatTaxID = 'Y';
        if (mandatory === 'Y' && !address.taxID && !isVATExempt) checked.lacks = 'vatTaxID';
      } else if (name === ADDRESS_PII && mandatory === 'Y') {
        address.isTaxDocType = 'Y';
        if (!address.taxDocTypeCode || !address.taxDocNumber) checked.lacks ??= 'taxDocument';
      }
    }
    return checked;
  }

  private async settingsOf({ address }: Party, side: Side): Promise<AddressSetting[]> {
    return settingsFor(side, await this.addressSettings.getAddressSettings(address.ctryCd.toUpperCase()).catch(() => []));
  }

  private async fillAddressBook(): Promise<void> {
    if (await this.addresses.verifyUserAddressDataExist()) return;
    const addresses = await this.addressBook.getUserAddressesOnline();
    if (addresses?.length) await this.addresses.saveOrUpdate(addresses);
  }
}

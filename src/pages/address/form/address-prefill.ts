import { inject, Injectable, signal } from '@angular/core';
import { FEATURE_CODE_SELECTSVP_SUPPORTED } from '@app/core/constants/features';
import { Globals } from '@app/core/globals/globals';
import { patiently } from '@app/core/look-up';
import { HeldAddress } from '@app/core/records/address-page';
import { UserAddress } from '@app/core/records/user-address';
import { CacheService } from '@app/services/country/cache.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { AddressBook } from '../address-book';
import { AddressForm } from './address-form';
import { AddressValues, emptyLocation, emptyTaxIds, Phone, valuesOf } from './address-values';
import { CountryNotices } from './country-notices';
import { CountryRules } from './country-rules';

type Address = Partial<UserAddress>;

/** Fills the form: at its start, with a picked country, and from the address book. */
@Injectable()
export class AddressPrefill {
  private readonly alerts = inject(AlertUtil);
  private readonly book = inject(AddressBook);
  private readonly cache = inject(CacheService);
  private readonly countries = inject(CountryRules);
  private readonly features = inject(FeatureDao);
  private readonly form = inject(AddressForm);
  private readonly globals = inject(Globals);
  private readonly notices = inject(CountryNotices);
  private readonly overlays = inject(Overlays);
  private readonly table = inject(UserAddressDao);

  /** Whether the address book has anything to offer; nothing until that is known. */
  readonly isExistAddress = signal<boolean | undefined>(undefined);

  async initializeAddress(): Promise<void> {
    const { form } = this;
    const { isMXWalkFlow, hasFixedCountry, name, shipment } = form.flow();
    const fetching = form.waitFor(this.checkExistAddress());
    if (isMXWalkFlow) form.selectSVPSupported.set(await this.features.findCountryBaseFeatureStatus(FEATURE_CODE_SELECTSVP_SUPPORTED));

    const address = await this.firstAddress(fetching);
    const keepsItsCountry = !hasFixedCountry || isMXWalkFlow || name === 'own';
    const ctryCd = (keepsItsCountry && address.ctryCd?.toUpperCase()) || (hasFixedCountry ? this.globals.countryCd() : '');
    const values = this.valuesOf({ ...address, ctryCd });
    await this.startFrom(address);
    await form.fill(ctryCd, { ...values, tax: { ...values.tax, VATTaxIDCheckbox: shipment?.vatTaxIDChecked !== 'N' } });
    if (ctryCd) this.notices.checkOpening(ctryCd);
  }

  /** A country that isn't admitted leaves the form as it was. */
  async pickCountry(countryCd: string): Promise<void> {
    const isTaken = countryCd !== this.form.ctryCd() && (await this.countries.admit(countryCd)) === 'admitted';
    if (isTaken) await this.fill(countryCd, this.valuesIn(countryCd));
    else this.form.restoreCountry();
  }

  async openAddressBook(): Promise<void> {
    if (this.isExistAddress() === false) return this.alerts.showAlert('clickflow_noAddress', 'clickflow_noRecord');
    const { name, addressPage, isMXWalkFlow = false, analyticsData, locationType } = this.form.flow();
    const analyticsDataAddress = { ...analyticsData, locationType };
    const entry = await this.overlays.drawer('my-address', { drawerHeader: true, addressPage, isMXWalkFlow, analyticsDataAddress });
    const countryCd = entry?.ctryCd.toUpperCase();
    if (!entry || !countryCd || (await this.countries.admit(countryCd)) !== 'admitted') return;

    const values = this.valuesOf(entry.isMyAddress === 'Y' ? { ...entry, ...this.user() } : entry);
    await this.startFrom(entry);
    await this.fill(countryCd, { ...values, addResidentialAddress: name !== 'from' && values.addResidentialAddress });
  }

  /** What changes with the country: the street, the place and the tax numbers don't move abroad. */
  valuesIn(countryCd: string): Partial<AddressValues> {
    if (countryCd === this.form.ctryCd()) return {};
    const { primary, secondary } = this.form.model();
    const dialled = (phone: Phone) => (phone.number ? phone : { ...phone, ctryCd: countryCd });
    return { ...emptyLocation(), tax: emptyTaxIds(), primary: dialled(primary), secondary: dialled(secondary) };
  }

  fill(countryCd: string, values: Partial<AddressValues>): Promise<void> {
    if (countryCd !== this.form.ctryCd()) this.notices.check(countryCd);
    return this.form.fill(countryCd, values);
  }

  /** What a pickup or a shipment holds of an entry is less than the book has, and the entry may be gone by now. */
  private async startFrom(address: Address): Promise<void> {
    const isEntry = this.form.flow().isAddressbook;
    const entry = isEntry ? address : await this.table.getAddressById(address._id ?? '').catch(() => undefined);
    this.form.source.set(address);
    this.form.entry.set(entry ?? {});
  }

  /** A phone without one of the user's own addresses may just not have fetched them. */
  private async checkExistAddress(): Promise<void> {
    if (this.globals.isGuest()) return;
    try {
      if (!(await this.table.takeFirstRecord())) await patiently(() => this.book.fetch());
      this.isExistAddress.set(await this.table.verifyUserAddressDataExist());
    } catch (error) {
      console.error('The address book was not fetched', error);
    }
  }

  private async firstAddress(fetching: Promise<void>): Promise<Address> {
    const { name, dtmData, addressData, mexico, isMXWalkFlow } = this.form.flow();
    if (!dtmData) return addressData ?? {};

    const held = addressOf(dtmData);
    const user = this.user();
    const isBlank = ![held.shippingEmail, held.phoneNo, held.ctyNm, held.name].some(Boolean);
    if (name === 'from' && isBlank && !isMXWalkFlow && !this.globals.isGuest()) {
      await fetching;
      const [home] = await this.table.getFirstDefaultAddressNew(this.globals.countryCd()).catch(() => []);
      if (home) return { ...home, ...user, name: home.name || user.name };
    }
    const isUsersEnd = mexico === 'import' ? name === 'to' : name !== 'to';
    return {
      ...held,
      name: held.name || (isUsersEnd || name === 'from' ? user.name : ''),
      shippingEmail: held.shippingEmail || (isUsersEnd ? user.shippingEmail : ''),
      phoneNo: held.phoneNo || (isUsersEnd ? user.phoneNo : ''),
    };
  }

  private user(): Pick<Address, 'name' | 'shippingEmail' | 'phoneNo'> {
    if (this.globals.isGuest()) return {};
    const { userFirstName, userLastName, userEmail, userMobileNo } = this.globals.currentUser();
    return { name: [userFirstName, userLastName].filter(Boolean).join(' '), shippingEmail: userEmail, phoneNo: userMobileNo };
  }

  private valuesOf(address: Address): AddressValues {
    return valuesOf(address, this.form.flow(), this.cache.countryList());
  }
}

/** What the opener holds, under the names of the address book. */
function addressOf({ schedulePickup, isAddID, isDefault, isAddType }: HeldAddress): Address {
  const held: Address = schedulePickup;
  return {
    ...held,
    _id: isAddID,
    sbNm: schedulePickup.suburb,
    shippingEmail: schedulePickup.email,
    isDefault: isDefault === 'Y' ? 'Y' : held.isDefault,
    addType: isAddType === 'Y' ? 'Y' : held.addType,
  };
}

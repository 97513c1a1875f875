/*
 * Takes a form that has passed its rules to the result the page closes with. save() leads: it
 * checks the phone numbers, builds a record, has the number proved, writes to the address book
 * where the form asks for that, and shapes the result by flow. A step that fails yields undefined
 * or false, which ends the attempt and leaves the form open. `added` and `unanswered` outlive an
 * attempt, so repeated saves have to go through the same instance, or one address could be added
 * twice.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { SCHEDULE_PICKUP_ERROR_PREFIX } from '@app/core/constants/account-numbers';
import { VERIFY_SCHEDULEPICKUP_FLOW, VERIFY_SHIPMENT_FLOW } from '@app/core/constants/verification';
import { failureCode } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { AddressPageResult, PickupAddressInputs, PickupAddressResult, ShipmentAddressResult } from '@app/core/records/address-page';
import { toIndicator } from '@app/core/records/indicator';
import { UserAddress } from '@app/core/records/user-address';
import { ReferenceOperations } from '@app/services/backend/reference-operations.service';
import { CacheService } from '@app/services/country/cache.service';
import { SchedulePickupService } from '@app/services/pickups/schedule-pickup.service';
import { AddressBookService } from '@app/services/places/address-book.service';
import { JWTService } from '@app/shared/verification/jwt.service';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { showField } from '@app/ui/forms/check-form';
import { AddressBook } from '../address-book';
import { AddressAnalytics } from './address-analytics';
import { AddressForm } from './address-form';
import { changedEntry, setAddressDetails, setExistingAddressDetails } from './address-record';
import { CountryNotices } from './country-notices';
import { CountryRules } from './country-rules';
import { CheckedNumbers, PhoneCheck } from './phone-check';

/** The code of a cut-off that the backend couldn't work out. */
const NO_CUT_OFF = '340005';

/**
 * Each of these is blanked by setExistingAddressDetails, so an address that has one would lose it
 * if it were stored as the user's own.
 */
const MORE_THAN_A_STREET = ['companyNm', 'taxID', 'taxDocNumber', 'EORINumber', 'USCINumber', 'CRNNumber'] as const;

/** The way from a form without errors to its result. */
@Injectable()
export class AddressSaver {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(AddressAnalytics);
  private readonly backend = inject(AddressBookService);
  private readonly book = inject(AddressBook);
  private readonly cache = inject(CacheService);
  private readonly countries = inject(CountryRules);
  private readonly form = inject(AddressForm);
  private readonly globals = inject(Globals);
  private readonly jwt = inject(JWTService);
  private readonly notices = inject(CountryNotices);
  private readonly phones = inject(PhoneCheck);
  private readonly pickups = inject(SchedulePickupService);
  private readonly references = inject(ReferenceOperations);
  private readonly table = inject(UserAddressDao);
  private readonly translate = inject(TranslateService);

  /** The entry that an earlier attempt has added: another one updates it. */
  private added?: UserAddress;
  /** What was sent to be added and got no answer: it may be in the book. */
  private unanswered?: UserAddress;

  /** Gives nothing when the form has to stay open; the user has been told why. */
  async save(): Promise<AddressPageResult | undefined> {
    // No numbers means that one was refused. The cursor goes to the primary number if that is the
    // refused one, otherwise to the secondary.
    const numbers = await this.alerts.while(() => this.phones.validateContactNoFields());
    if (!numbers) return void showField(this.form.fields[this.phones.refusals.primary() ? 'primary' : 'secondary'].number);

    // Called before the proof and the backend, so an attempt that fails later has called it too,
    // and the next attempt calls it again.
    this.analytics.saved();
    const typed = this.recordOf(numbers);
    // The order matters: an unproved number gives false and withEntry() isn't reached, so nothing
    // is written to the book for it.
    const addressDetails = (await this.isNumberProved(typed)) && (await this.withEntry(typed, numbers));
    if (!addressDetails) return undefined;

    const { name, isAddressbook } = this.form.flow();
    if (isAddressbook) return { saved: true };
    if (name !== 'pickup') return this.shipmentResult(addressDetails);
    // The book may hold the entry by now. When the cut-off fails, undefined keeps the form open,
    // and the next save() updates that entry through `added` instead of adding a second one.
    const found = await this.getPostalLocationCutOff(addressDetails);
    return found && { ...found, addressDetails, isAddAddress: this.form.isAddAddress() };
  }

  /**
   * Completes the record with what the form alone can't tell. `isDefault` is provisional here:
   * addUserAddress() may raise it, and updateUserAddress() replaces it with that of the stored
   * entry.
   */
  private recordOf(numbers: CheckedNumbers): UserAddress {
    const address = setAddressDetails(this.form, numbers);
    const { ctryNm, secondary } = this.form.model();
    return {
      ...address,
      ctryNm: this.cache.getCountryByPELMOName(address.ctryCd, ctryNm),
      phoneNoOtherIntlDlInTelNo: numbers.secondary && this.phones.dialInNo(secondary.ctryCd),
      isMyAddress: toIndicator(this.checkIsMyAddress(address)),
      isDefault: 'N',
      indemnityLetterPrinting: toIndicator(this.notices.needsIndemnityLetter()),
      unSanctionedClosed: true,
    };
  }

  /**
   * Outside the address book, an address is the user's own when its country, name, e-mail address and number are. Only the street of such
   * an entry is kept, so one with a company or a tax number is a contact.
   */
  private checkIsMyAddress(address: UserAddress): boolean {
    const { name, isAddressbook } = this.form.flow();
    if (isAddressbook) return name === 'own';
    const { userFirstName, userLastName, userEmail, userMobileNo } = this.globals.currentUser();
    // Makes names comparable whatever their case and spacing: ('A ', 'B  C') becomes 'a b c', and
    // so does the single text 'a B c'. An undefined part adds nothing.
    const wordsOf = (...texts: (string | undefined)[]) => texts.join(' ').toLowerCase().split(/\s+/).filter(Boolean).join(' ');
    // Every test has to hold. Country and phone number are compared exactly; the e-mail address of
    // the record is already in lower case, so only the user's is lowered here.
    return (
      address.ctryCd === this.globals.countryCd() &&
      wordsOf(address.name) === wordsOf(userFirstName, userLastName) &&
      address.shippingEmail === userEmail?.toLowerCase() &&
      address.phoneNo === userMobileNo &&
      !MORE_THAN_A_STREET.some((detail) => address[detail])
    );
  }

  /** A guest proves the number of a sender or a pickup. */
  private async isNumberProved({ ctryCd, phoneNo = '', phoneNoCtryCd = '' }: UserAddress): Promise<boolean> {
    const { name } = this.form.flow();
    if (name !== 'from' && name !== 'pickup') return true;
    const flow = name === 'from' ? VERIFY_SHIPMENT_FLOW : VERIFY_SCHEDULEPICKUP_FLOW;
    // Both countries are passed, since the dialling code may belong to another country than the
    // address.
    return this.jwt.verifyGuestNumber(flow, { number: phoneNo, countryCd: phoneNoCtryCd, addressCountryCd: ctryCd });
  }

  private async withEntry(address: UserAddress, numbers: CheckedNumbers): Promise<UserAddress | undefined> {
    // Without an action the record goes on as it is, and neither backend nor book is touched.
    const action = this.form.bookAction();
    if (!action) return address;
    try {
      // The `await` has to stay: a promise returned without it would reject outside this `try`,
      // and the error would miss the alert below.
      return await this.alerts.while(() =>
        action === 'add' ? this.addUserAddress(address, numbers) : this.updateUserAddress(address, numbers, this.form.entry()),
      );
    } catch (error) {
      const place = action === 'add' ? 'AddAddressNew:addUserAddressOnline()' : 'AddAddressNew:updateUserAddress()';
      // `void` turns the finished alert into undefined, which save() takes as the sign to stop.
      return void (await this.alerts.showSystemError('AddAddressNew', place, error));
    }
  }

  /** The first of the user's own addresses becomes the default. */
  private async addUserAddress(address: UserAddress, numbers: CheckedNumbers): Promise<UserAddress> {
    let entry: UserAddress;
    // An add that failed may still have reached the backend, so it is looked up before anything is
    // sent again. Say the first attempt timed out: `unanswered` is set and `added` isn't, the
    // lookup finds the entry, and the branch below updates it. If nothing is found, the address is
    // added anew. Once `added` is known, `??=` skips the lookup.
    if (this.unanswered) this.added ??= await this.backend.findUserAddressOnline(this.unanswered);
    if (this.added) {
      entry = await this.updateUserAddress(address, numbers, this.added);
    } else {
      // The table is asked only for one of the user's own addresses; a contact gets 'N' without a
      // query.
      const isDefault = toIndicator(address.isMyAddress === 'Y' && !(await this.table.checkFirstDefaultAddress()));
      // Remembered before the call, because after a rejection there would be no chance to do so.
      const sent = (this.unanswered = { ...address, isDefault });
      const { _id, userObjID = '' } = await this.backend.addUserAddressOnline(sent);
      // `added` is set before the entry is stored: if storing fails, the next attempt updates this
      // entry rather than adding another.
      entry = this.added = { ...sent, _id, userObjID };
      await this.store(entry);
    }
    if (this.form.flow().isNewUserRegistered) this.globals.setGeneralSettings({ isFingerprintRegistration: true });
    return entry;
  }

  private async updateUserAddress(address: UserAddress, numbers: CheckedNumbers, former: Partial<UserAddress>): Promise<UserAddress> {
    // Starts from the former entry, so details that the form doesn't show survive. changedEntry()
    // sets no country name, hence the one from the new record.
    const entry = { ...changedEntry(former, this.form, numbers), ctryNm: address.ctryNm };
    const { _id, userObjID = '' } = await this.backend.updateUserAddressOnline(entry);
    await this.store({ ...entry, _id, userObjID });
    // The caller gets the record as typed, not the merged entry, with the ids of the book.
    // `isDefault` comes from the entry because the record has only its provisional 'N'.
    return { ...address, _id, userObjID, isDefault: entry.isDefault };
  }

  private store(entry: UserAddress): Promise<void> {
    // Only what goes to the book is reduced. setExistingAddressDetails() works on a copy, so the
    // entry kept in `added` stays whole.
    return this.book.store(entry.isMyAddress === 'Y' ? setExistingAddressDetails(entry) : entry);
  }

  private async getPostalLocationCutOff(
    address: UserAddress,
  ): Promise<Pick<PickupAddressResult, 'cutOffInfo' | 'timezoneOffset'> | undefined> {
    // The cast holds for the pickup flow alone, the one for which save() calls this method.
    const { dateSelected, pickupAccount } = this.form.flow().dtmData as PickupAddressInputs['dtmData'];
    const { ctryCd, ctyNm = '', postCd = '', sbNm, ctryDivCd, ctryDivNm } = address;
    try {
      return await this.alerts.while(async () => {
        // Has to come first: the cut-off request below carries this offset.
        const timezoneOffset = await this.references.getTimezoneOffsetByCountry({
          countryCode: ctryCd,
          city: ctyNm,
          cityDistrict: sbNm,
          postalCode: postCd,
          stateOrProvinceCode: ctryDivCd,
          stateOrProvinceName: ctryDivNm,
        });
        const cutOffInfo = await this.pickups.getPostalLocationCutoff({
          originCountryCode: ctryCd,
          originCity: ctyNm,
          originZip: postCd,
          originCtyDist: ctryDivNm,
          publishDate: dateSelected,
          accountNo: pickupAccount,
          timezoneOffset,
        });
        return { cutOffInfo, timezoneOffset };
      });
    } catch (error) {
      return void (await this.tellCutOffFailure(error));
    }
  }

  /** The backend's refusals have numbers for codes. Only some have a text of their own. */
  private tellCutOffFailure(error: unknown): Promise<void> {
    const code = failureCode(error);
    // Only a code made of digits goes on. An empty code, one with letters and NO_CUT_OFF all end
    // in the general message.
    if (!/^\d+$/.test(code) || code === NO_CUT_OFF) return this.alerts.showAlert('rates_infoUnavailableTitle', 'common_serverError');
    const label = SCHEDULE_PICKUP_ERROR_PREFIX + code;
    // instant() gives back the key itself when there is no translation, so an unchanged label
    // means that the code has no text and the general title is used.
    const header = this.translate.instant(label) === label ? 'rates_infoUnavailableTitle' : label;
    return this.alerts.showAlertWithLog(header, code, 'Schedule Pickup Address', 'Schedule Pickup Address:next()', code);
  }

  /** Also leaves what the first step of a shipment reads beside the result. */
  private shipmentResult(addressDetails: UserAddress): ShipmentAddressResult {
    const { form } = this;
    const { name, locationType } = form.flow();
    // Only the flow 'from' writes the sender's area; the others write the receiver's. Without a
    // location type both keep their values.
    if (locationType)
      (name === 'from' ? this.globals.shipmentSenderSrvACd : this.globals.shipmentReceiverSrvACd).set(form.place.serviceArea());

    const { USCI, CRN, isDocumentMandatoryDutiable, offersVATCheckbox } = form.taxRules();
    // An empty `vatTaxIDChecked` says that the country offers no box, which differs from a box
    // left unticked. The notices are spread last, so they would win over a key of the same name.
    return {
      addressDetails,
      isAddAddress: form.isAddAddress(),
      locationType,
      ctryNm: form.model().ctryNm,
      isState: toIndicator(addressDetails.showState),
      isMandatoryDutiableVATTaxDocType: toIndicator(isDocumentMandatoryDutiable),
      isMandatoryDutiableUSCI: toIndicator(USCI.isMandatoryDutiable),
      isMandatoryDutiableCRN: toIndicator(CRN.isMandatoryDutiable),
      vatTaxIDChecked: offersVATCheckbox ? toIndicator(form.model().tax.VATTaxIDCheckbox) : '',
      shipFromBlockCountriesList: this.countries.shipFromBlockCountries(),
      isPaymentBlockCountry: this.countries.isPaymentBlocked(addressDetails.ctryCd),
      ...this.notices.alertsByEnd(),
    };
  }
}

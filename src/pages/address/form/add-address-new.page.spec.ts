/*
 * Drives the address form through its labels and buttons, on a simulated phone whose carrier can
 * be made to fail. `open` prepares the user, the settings and the stored entries, creates the page
 * and returns helpers; a test then fills in fields, saves, and looks at the errors, the result of
 * closing, or the address book. Overlays and alerts are replaced by recorders that answer at once,
 * so an answer has to be in `answers` before the tap that leads to the question. The cases are
 * grouped by what the address is for.
 */
import { TestBed } from '@angular/core/testing';
import { EVENT_RELOAD_LOCATIONS } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { AddressPageInputs, PartyAddressInputs, PickupAddressResult, ShipmentAddressResult } from '@app/core/records/address-page';
import { newSchedulePickup } from '@app/core/records/schedule-pickup';
import { UserAddress } from '@app/core/records/user-address';
import { SchedulePickupService } from '@app/services/pickups/schedule-pickup.service';
import { AddressBookService } from '@app/services/places/address-book.service';
import { REFUSED_CHARACTERS } from '@app/shared/places/characters';
import { JWTService } from '@app/shared/verification/jwt.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { UserAddressDao } from '@app/storage/dao/user-address.dao';
import { fieldsOn, syncPlaces } from '@app/testing/places';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { BackHandlers } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { MapInputs } from '@app/ui/navigation/screens/service-points.screens';
import { faults } from '../../../../carrier/faults';
import { AddAddressNewPage } from './add-address-new.page';

/**
 * The error of a required field that was left empty. It appears once per field, so the tests also
 * count it.
 */
const MISSING = 'field_errormessage_extension';
const ANN = { userFirstName: 'Ann', userLastName: 'Peeters', userEmail: 'ann@trevik.example', userMobileNo: '+32470123456' };
const MIA = { name: 'Mia Vogel', addLn1: 'Torstrasse 5', postCd: '10115', ctyNm: 'Berlin', ctryCd: 'DE', phoneNo: '+4915123456789' };
/**
 * Bo differs from Mia in place, number and e-mail address: he lives in the country of Ann's
 * default setup, she lives abroad. His street is still hers, which the form accepts.
 */
const BO = { ...MIA, name: 'Bo', postCd: '1000', ctyNm: 'Brussels', ctryCd: 'BE', phoneNo: '+32470999999', email: 'bo@trevik.example' };
const PLACE = { addLn1: 'Torstrasse 5', postCd: '1000', ctyNm: 'Brussels', ctryCd: 'BE' };
/**
 * Only postcode and city are French here, `ctryCd` is still Bo's BE. The sender cases make the
 * user French through `open`, and the receiver case sets `ctryCd` to FR itself.
 */
const SHOP = { ...BO, postCd: '75001', ctyNm: 'Paris', businessContact: 'Y', companyNm: 'Atelier' };
const OWN = { addressPage: 'Addressbook', addressType: 'AddressbookProfileAddress' } as const;

/**
 * Builds the inputs for one end of a shipment. `shipment` is spread last, so a test can override
 * any of the defaults above it. Only a receiver gets the origin; for a sender the spread receives
 * `false`, which adds nothing.
 */
function party(end: 'from' | 'to', address: object = {}, shipment: Partial<PartyAddressInputs['dtmData']> = {}): PartyAddressInputs {
  return {
    addressPage: end === 'from' ? 'ShipmentCreationShipFrom' : 'ShipmentCreationShipTo',
    locationType: end === 'from' ? 'origin' : 'destination',
    dtmData: {
      schedulePickup: newSchedulePickup(address),
      packageType: 'package',
      isShipmentOnline: true,
      otherAccountPayment: true,
      ...(end === 'to' && { originCountryCd: 'BE', originCity: 'Brussels', originZip: '1000', originName: 'Ann' }),
      ...shipment,
    },
  };
}

/**
 * What a test can change about the phone before the form opens. Left out, it is a signed-in user
 * in Belgium with a carrier that works.
 */
interface Setting {
  carrier?: Parameters<typeof annsPhone>[0];
  country?: string;
  isGuest?: boolean;
  settings?: Partial<GeneralSettings>;
  /** What the address book has besides Ann's entries. */
  book?: UserAddress[];
}

/** The form on Ann's phone. What it tells, asks and opens is noted, and answered from `answers`. */
async function open(inputs: AddressPageInputs, { carrier: options, country = 'BE', isGuest = false, settings, book = [] }: Setting = {}) {
  const results: unknown[] = [];
  const told: unknown[] = [];
  // Questions are answered with yes unless a test sets `confirm` to false. The other keys are the
  // paths of overlays.
  const answers: Record<string, unknown> = { confirm: true };
  const opened: Record<string, unknown> = {};
  // Stands in for drawers, pages and popovers alike: it notes the data under the path and returns
  // the answer set for that path. Without one the result is undefined. Opening the same path twice
  // keeps only the later data.
  const show = async (path: string, data: unknown) => ((opened[path] = data), answers[path]);
  const tell = async (header: unknown) => void told.push(header);
  // TestBed refuses to override a provider once its injector has been created, so both overrides
  // have to come before the first `inject`.
  TestBed.overrideProvider(Overlays, {
    useValue: { drawer: show, page: show, popover: show, close: async (_: string, result: unknown) => results.push(result) },
  });
  TestBed.overrideProvider(AlertUtil, {
    useValue: {
      // Runs the work and lets its errors through, so that the page's own handling of failures is
      // what gets tested.
      while: (work: () => Promise<unknown>) => work(),
      // `push` returns the new length, which is at least 1 and therefore truthy, so the expression
      // goes on to the answer. The question is noted in either case.
      confirm: async (header: string) => told.push(header) && answers['confirm'],
      confirmLeaving: async (header: string) => told.push(header) && answers['confirm'],
      showAlert: tell,
      showAlertWithLog: tell,
      // Drops the names and the error that the page passes and notes one fixed key, so a test sees
      // that a system error was shown, but not which one.
      showSystemError: () => tell('common_serverError'),
    },
  });
  const { carrier, globals } = await annsPhone(options);
  globals.setUser({ ...ANN, userCountryCd: country });
  globals.setGeneralSettings({ clickAllowDomesticShipmentNonAccount: 'Y', ...settings });
  await syncPlaces();
  // These entries are written through the DAO and not through `AddressBookService`. That is why
  // the test that updates one of them mocks the call to the backend.
  await TestBed.inject(UserAddressDao).saveOrUpdate(book);
  globals.isGuest.set(isGuest);
  // Any feature that is asked about counts as switched on, whatever the country.
  vi.spyOn(TestBed.inject(FeatureDao), 'findCountryBaseFeatureStatus').mockResolvedValue(true);

  const fixture = TestBed.createComponent(AddAddressNewPage);
  for (const [name, value] of Object.entries(inputs)) fixture.componentRef.setInput(name, value);
  const screen = fixture.nativeElement as HTMLElement;
  const fields = fieldsOn(screen);
  // Polls for up to 3 seconds and throws when nothing turns up, so a bare `find` in a test is an
  // assertion as well. Without a text the first match of the selector is taken.
  const find = (selector: string, text = '') =>
    vi.waitUntil(() => [...screen.querySelectorAll<HTMLElement>(selector)].find(({ textContent }) => textContent.includes(text)), 3000);
  const tap = async (selector: string, text?: string) => {
    (await find(selector, text)).click();
    await fixture.whenStable();
  };
  // Saving goes on after the click, so this waits until the button is no longer marked busy and
  // the page has settled. Only then do `errors()` and `results` tell how it ended.
  const save = async () => {
    await tap('app-button-bar button:last-child');
    await find('app-button-bar button:last-child:not([aria-busy])');
    await fixture.whenStable();
  };
  await find('form');

  return {
    ...fields,
    ...{ answers, carrier, globals, opened, results, screen, told, find, save, tap },
    tick: (label: string) => tap('label.line-body', label),
    // Types all but the last letter, "German" for Germany, and then taps the suggestion. The
    // country thus comes from the list and not from a text that happens to match.
    pickCountry: async (name: string) => (await fields.type('register_country', name.slice(0, -1)), tap('[role=option]', name)),
    value: (label: string) => fields.input(label).value,
    // Saves, insists that no field complains, and returns what the form was closed with. It is the
    // first result, so an earlier close in the same test would be returned instead.
    async saved(): Promise<ShipmentAddressResult & PickupAddressResult> {
      await save();
      expect(fields.errors()).toEqual([]);
      return results[0] as ShipmentAddressResult & PickupAddressResult;
    },
  };
}

/**
 * Asks the service for its online list and doesn't read the store of the phone. Ann's book starts
 * with three entries, Home, Studio and Lukas, and a new one comes last.
 */
const backendBook = async () => (await TestBed.inject(AddressBookService).getUserAddressesOnline()) ?? [];

describe('the address form', () => {
  describe('for a sender', () => {
    it("opens with the default address and the user's details, and hands it on as the user's own", async () => {
      const form = await open(party('from'));

      // The field shows the number without its prefix: +32470123456 appears as 470123456, and the
      // prefix is back in what is handed on.
      expect([form.value('schedule_name'), form.value('registration_mobileNumber')]).toEqual(['Ann Peeters', '470123456']);
      expect(await form.saved()).toMatchObject({
        isAddAddress: false,
        locationType: 'origin',
        addressDetails: { addLn1: 'Grote Markt 1', ctryCd: 'BE', phoneNo: '+32470123456', phoneType: 'MOB', isMyAddress: 'Y' },
      });
      // Besides its result, saving a sender leaves this value in the globals.
      expect(form.globals.shipmentSenderSrvACd()).toBeTruthy();
    });

    it('is handed on only when a guest has proved the number', async () => {
      const form = await open(party('from', BO), { isGuest: true });
      // The first proof fails and the second succeeds. The form has to stay open in between with
      // its entries kept, since nothing is typed again before the second save.
      const proof = vi.spyOn(TestBed.inject(JWTService), 'verifyGuestNumber').mockResolvedValueOnce(false).mockResolvedValueOnce(true);

      await form.save();
      expect(form.results).toEqual([]);
      expect((await form.saved()).addressDetails.name).toBe('Bo');
      expect(proof).toHaveBeenLastCalledWith(expect.anything(), { number: '+32470999999', countryCd: 'BE', addressCountryCd: 'BE' });
    });

    it('takes a Portuguese tax number only with its check digit, and sends it as it is wanted', async () => {
      // The last digit of a Portuguese number follows from the other eight. Weighted from 9 down
      // to 2, the digits 12345678 add up to 156, which leaves 2 when divided by 11, and 11 - 2 =
      // 9. So 123456780 is refused and 123456789 passes.
      const form = await open(party('from', { ...BO, postCd: '1100-148', ctyNm: 'Lisbon', taxID: '123456780' }), { country: 'PT' });
      await form.save();
      expect(form.errors()).toEqual(['error_invalid_vat']);

      // The dots are accepted while typing and gone from the result. The phone number keeps BE as
      // its own country, although the address is Portuguese.
      await form.type('walkflow_vat', '123.456.789');
      expect((await form.saved()).addressDetails).toMatchObject({ taxID: '123456789', isVatTaxID: 'Y', phoneNoCtryCd: 'BE' });
    });

    // The last column holds the errors of the first save. An earlier sender is told by
    // `editAddress`; that alone doesn't excuse the missing number, only 'N' in `vatTaxIDChecked`
    // does.
    it.each<[string, Partial<PartyAddressInputs['dtmData']>, string[]]>([
      ['a new sender', {}, [MISSING]],
      ['an earlier one without a number', { editAddress: true }, [MISSING]],
      ['one who has declined it', { editAddress: true, vatTaxIDChecked: 'N' }, []],
    ])('asks a French business for its mandatory VAT number until it declines: %s', async (_, shipment, errors) => {
      const form = await open(party('from', SHOP, shipment), { country: 'FR' });
      await form.save();
      expect(form.errors()).toEqual(errors);

      // Ticking the box declines the number. In the last case it has been declined before, so
      // there is nothing to tick.
      if (errors.length) await form.tick('vat_taxid_checkbox');
      expect(await form.saved()).toMatchObject({ vatTaxIDChecked: 'N', addressDetails: { taxID: '' } });
    });

    // The number is wanted for goods that leave the EU: a package from France to the US needs it,
    // while documents to the US and a package to Berlin don't.
    it.each([
      ['dutiable goods', { destinationCountryCd: 'US' }, ['alert_eori_required_desc']],
      ['documents', { destinationCountryCd: 'US', packageType: 'document' }, []],
      ['goods within the EU', { destinationCountryCd: 'DE', destinationCity: 'Berlin', destinationZip: '10115' }, []],
    ] as const)('asks a French business for its EORI number or not: %s', async (_, shipment, errors) => {
      // The VAT number is filled in so that its own error doesn't mix with the one for the EORI
      // number.
      const form = await open(party('from', { ...SHOP, taxID: 'FR123456' }, shipment), { country: 'FR' });
      await form.save();
      expect(form.errors()).toEqual(errors);
    });
  });

  describe('for a receiver', () => {
    it('straightens the quotes of a phone, and names the letter that a label can not have', async () => {
      const form = await open(party('to', BO));
      await form.type('schedule_name', 'Łukasz O’Brien');
      await form.type('locationadd_addressLine1', 'Rue de l’Église 3');
      await form.save();
      expect(form.screen.querySelector('app-error-line:not([hidden])')?.textContent).toContain(REFUSED_CHARACTERS);

      // Only the Ł is replaced. The curly apostrophes stay in both fields, which shows that they
      // are turned into straight ones and not refused.
      await form.type('schedule_name', 'Lukasz O’Brien');
      expect((await form.saved()).addressDetails).toMatchObject({ name: "Lukasz O'Brien", addLn1: "Rue de l'Église 3" });
    });

    it('refuses the letter also when a street and a country are picked after it', async () => {
      const form = await open(party('to', BO), { settings: { addressService: 'ULVO' } });
      // The refused text goes in first. Picking a street and then a country fills or resets other
      // fields, and neither may wipe out the refusal of the company's name.
      await form.type('schedule_companyNew', '木村');
      await form.type('locationadd_addressLine1', 'Torstr');
      await form.tap('[role=option]', 'Torstr, 1000 Brussels');
      await form.save();
      // A soft expectation lets the test go on to the country, so one run tells which of the two
      // steps loses the error.
      expect.soft(form.errors()).toContain(REFUSED_CHARACTERS);

      await form.pickCountry('Italy');
      await form.save();
      expect(form.errors()).toContain(REFUSED_CHARACTERS);
    });

    it('needs a name and a country first, and takes a place without postcodes', async () => {
      const form = await open(party('to'));
      await form.save();
      expect(form.errors()).toEqual([MISSING, MISSING]);

      await form.type('schedule_name', 'Mei Chan');
      await form.pickCountry('Hong Kong');
      await form.type('locationadd_addressLine1', '8 Finance Street');
      await form.type('newAddress_suburb', 'Cen');
      await form.tap('[role=option]', 'Central');
      await form.type('registration_mobileNumber', '5123 4567');

      // The space goes and Hong Kong's prefix 852 is put in front: 5123 4567 becomes +85251234567.
      // The postcode stays empty without an error.
      expect((await form.saved()).addressDetails).toMatchObject({ ctryCd: 'HK', postCd: '', sbNm: 'Central', phoneNo: '+85251234567' });
    });

    it('needs the e-mail address of a home, where the country knows homes', async () => {
      const address = { ...MIA, ctryCd: 'US', postCd: '10001', ctyNm: 'New York', ctryDivNm: 'New York', ctryDivCd: 'NY' };
      const form = await open(party('to', address));
      await form.tick('locationadd_residential');
      await form.save();
      expect(form.errors()).toEqual([MISSING]);

      // The capital letters are there on purpose: the address is handed on in small ones.
      await form.type('registration_email', 'Mia@Trevik.example');
      expect(await form.saved()).toMatchObject({
        isState: 'Y',
        addressDetails: { addType: 'Y', shippingEmail: 'mia@trevik.example', ctryDivCd: 'NY' },
      });
    });

    // Each row names the country that is picked, the shipment, the setting and the alert to
    // expect. The blocked country is listed as "fr", so that row also covers a comparison that
    // ignores case.
    it.each([
      ['one that is unsupported', 'North Korea', {}, {}, 'clickflow_unsupportedcountries_title'],
      ["the user's own", 'Belgium', {}, { settings: { clickAllowDomesticShipmentNonAccount: 'N' } }, 'shipping_domSvcNotAvailable'],
      [
        "one that a guest can't pay for",
        'France',
        { shipFromBlockCountriesList: [{ blockedCtry: 'fr' }] },
        { isGuest: true },
        'clickflow_paymentnotsupport_title',
      ],
      ['one that the user takes back', 'France', { editAddress: true }, {}, 'clickflow_editCountry'],
    ])('keeps its country and address in place of %s', async (_, name, shipment, setting, alert) => {
      const form = await open(party('to', MIA, shipment), setting);
      form.answers['confirm'] = false;
      // Germany's fields have to be on the screen before another country is picked, or there would
      // be no settled address to keep.
      await form.find('label', 'newAddress_city');
      await form.pickCountry(name);

      // Alert and country are polled together because the field shows the new name for a moment
      // before it goes back to Germany.
      await vi.waitFor(() => expect([form.told, form.value('register_country')]).toEqual([[alert], 'Germany']));
      expect(await form.saved()).toMatchObject({ isPaymentBlockCountry: false, addressDetails: { ctryCd: 'DE', ctyNm: 'Berlin' } });
    });

    it('leaves the street, the place and the tax numbers behind when it moves abroad', async () => {
      const form = await open(party('to', { ...MIA, businessContact: 'Y', taxID: 'DE123456', EORINumber: 'DE12345678' }));
      await form.find('label', 'walkflow_vat');
      await form.pickCountry('Italy');

      const labels = ['schedule_name', 'registration_mobileNumber', 'locationadd_addressLine1', 'walkflow_vat', 'walkflow_eori'];
      // A label that isn't on the screen gives undefined and not an empty text. The poll therefore
      // passes only when Italy's tax fields are there and empty, not while they are merely
      // missing. Name and phone number have to survive the move.
      const values = () => labels.map((label) => (form.labels().some((text) => text.includes(label)) ? form.value(label) : undefined));
      await expect.poll(values).toEqual(['Mia Vogel', '15123456789', '', '', '']);
    });

    it("drops a business's tax number with the box for a business", async () => {
      const form = await open(party('to', { ...SHOP, ctryCd: 'FR', taxID: 'FR123456' }));
      await form.find('label', 'walkflow_vat');
      await form.tick('walkflow_business');

      expect((await form.saved()).addressDetails).toMatchObject({ businessContact: 'N', taxID: '' });
    });

    it('goes on in the next line where a line is too long, and says what the user has to shorten', async () => {
      // The street has 65 characters and can run on into the second line. The name has 59 and no
      // line to run on into, so it alone is reported as too long.
      const addLn1 = 'Avenue Louise 240, Building C, 3rd floor, on the left of the lift';
      const form = await open(party('to', { ...BO, name: 'Bo '.repeat(20).trim(), addLn1 }));
      await expect.poll(form.errors).toEqual(['address_tooLong']);

      await form.type('schedule_name', 'Bo');
      const { addressDetails } = await form.saved();
      // Joined with one space, the lines give the original text only if it was split at a space
      // and the second line isn't empty. This catches lost words as well as a street that was
      // never split.
      expect([addressDetails.addLn1, addressDetails.addLn2].join(' ')).toBe(addLn1);
    });

    it.each([
      ['with a company', { companyNm: 'Peeters Ceramics' }, 'N'],
      ['of somebody else', { name: 'Lukas Peeters' }, 'N'],
      ['of the user', {}, 'Y'],
    ])("with the user's e-mail address and number is saved whole or as a street: one %s", async (_, details, isMyAddress) => {
      // Two spaces and a small p still have to count as Ann Peeters. With a company or another
      // first name, the same e-mail address and number belong to a contact.
      const own = { name: 'Ann  peeters', email: ANN.userEmail, phoneNo: ANN.userMobileNo };
      const form = await open(party('to', { ...BO, ...own, ...details }));
      await form.tick('addrflow_saveAddressbook');
      await form.type('locationadd_addLabelDetails', 'Studio');
      await form.saved();

      const { _id = '' } = (await backendBook()).at(-1) ?? {};
      // The user's own address is stored as a street with an empty name. A contact keeps its
      // details, the user's e-mail address among them.
      expect(await TestBed.inject(UserAddressDao).getAddressById(_id)).toMatchObject(
        isMyAddress === 'Y' ? { isMyAddress, name: '' } : { isMyAddress, ...details, shippingEmail: ANN.userEmail },
      );
    });

    it('still asks for the letter of indemnity when its sanction notice was read before', async () => {
      // `unSanctionedClosed` says that the notice was read earlier. It may keep the popover from
      // opening again, but not the letter from being asked for.
      const address = { ...MIA, ctryCd: 'IR', postCd: '11369-12345', ctyNm: 'Tehran', unSanctionedClosed: true };
      const form = await open(party('to', address, { editAddress: true }));

      expect((await form.saved()).addressDetails.indemnityLetterPrinting).toBe('Y');
      expect(form.opened['lanealert-popover']).toBeUndefined();
    });

    it('is handed on although nobody tells of the lane', async () => {
      const form = await open(party('to', MIA), { carrier: { faults: { 'shipments/laneAlertMessages': 'hang' } } });
      // Clicks the button itself, as `tap` and `save` wait for the page to settle while the reply
      // about the lane never comes. The result has to arrive within 3 seconds all the same.
      (await form.find('app-button-bar button:last-child')).click();
      await vi.waitUntil(() => form.results.length, 3000);
    });

    it('marks each number that does not pass, and writes nothing before both do', async () => {
      const form = await open(party('to', { ...MIA, phoneNo: '+4912345', phoneNoOther: '+4900000', phoneNoOtherType: 'TEL' }));
      await form.tick('addrflow_saveAddressbook');
      await form.type('locationadd_addLabelDetails', 'Mia');
      await form.save();
      expect(form.errors()).toEqual(['register_invalidphone_format', 'register_invalidphone']);
      // Three is what the book starts with, so the refused save has added nothing.
      expect(await backendBook()).toHaveLength(3);

      // The leading 0 gives way to the prefix: 0151 2345 6789 becomes +4915123456789, and 030
      // 123456 becomes +4930123456.
      await form.type('registration_mobileNumber', '0151 2345 6789');
      await form.type('clickflow_landline', '030 123456');
      await form.saved();
      expect((await backendBook()).at(-1)).toMatchObject({
        phoneNo: '+4915123456789',
        phoneNoOther: '+4930123456',
        phoneNoOtherType: 'TEL',
      });
    });

    it('is filled from the address book, and saved as a new entry beside it', async () => {
      const form = await open(party('to'));
      const studio = (await backendBook())[1];
      form.answers['my-address'] = studio;
      await form.tap('[aria-label=addrflow_addressBook]');
      await form.tick('addrflow_saveAddressbookshipfrom');
      await form.type('locationadd_addLabelDetails', 'Studio 2');

      const { addressDetails } = await form.saved();
      expect(addressDetails).toMatchObject({ companyNm: 'Peeters Ceramics', phoneNo: '+32470111111', ctryCd: 'BE' });
      // The copy must not carry the id of the entry it was filled from, or saving would overwrite
      // Studio instead of adding to the book.
      expect(addressDetails._id).not.toBe(studio._id);
      expect((await backendBook()).map(({ nickName }) => nickName)).toEqual(['Home', 'Studio', 'Lukas', 'Studio 2']);
    });

    it('takes an address from the map, with the state that the reference data knows', async () => {
      const form = await open(party('to', MIA), { settings: { mapDisplay: 'addressWidget' } });
      await form.tap('[aria-label=location_pickOnMap]');
      const { callback, mapData } = form.opened['map-widget'] as MapInputs;
      expect(mapData.decodeAddress).toBe('Germany, 10115, Berlin, Torstrasse 5');

      // The map names no state and writes the country in small letters. The form has to find New
      // York as the state by itself and show "us" as United States.
      const found = {
        addressLine1: '5 Mill Lane',
        addressLine2: '',
        addressLine3: '',
        postalCode: '10001',
        cityName: 'New York',
        suburbanName: '',
      };
      expect(await callback({ ...found, countryCode: 'us' } as Parameters<typeof callback>[0])).toBeUndefined();
      await vi.waitFor(() => expect(['register_country', 'newAddress_state'].map(form.value)).toEqual(['United States', 'New York']));
    });

    it('needs the numbers of a Chinese business for goods, in their formats', async () => {
      const firm = {
        ...MIA,
        ctryCd: 'CN',
        postCd: '200040',
        ctyNm: 'Shanghai',
        ctryDivNm: 'Shanghai',
        businessContact: 'Y',
        companyNm: 'Hai',
      };
      // The two errors have different causes: the USCI is missing, and a CRN of "12" has the wrong
      // format.
      const form = await open(party('to', { ...firm, CRNNumber: '12' }));
      await form.find('p', 'clickflow_taxIDAlertDescTo');
      expect(form.screen.textContent).toContain('clickflow_USCIInfo');
      await form.save();
      expect(form.errors()).toEqual(['clickflow_taxIDAlertDescTo', 'clickflow_taxNumberErr']);

      await form.type('clickflow_USCI', '91310000123456789X');
      // Emptying the wrong CRN is enough, since it may be missing once the USCI is there.
      await form.type('clickflow_CRN', '');
      expect(await form.saved()).toMatchObject({ isMandatoryDutiableUSCI: 'Y', addressDetails: { USCICode: 'DUN', isUSCITax: 'Y' } });
    });

    it('is not refused by the number of a tax document that was removed', async () => {
      const papers = { isTaxDocType: 'Y', taxDocTypeCode: 'pcc', taxDocNumber: 'wrong' };
      const form = await open(party('to', { ...MIA, ctryCd: 'KR', postCd: '04524', ctyNm: 'Seoul', ...papers }));
      await form.save();
      expect(form.errors()).toEqual(['clickflow_taxNumberErr']);

      // The number has to go with its document. Left behind out of sight, "wrong" would go on
      // failing the check and the user couldn't correct it.
      await form.tap('app-tax-section button', 'common_removeOnly');
      expect((await form.saved()).addressDetails).toMatchObject({ taxDocTypeCode: '', taxDocNumber: '' });
    });
  });

  it('has a service point in place of an address at the counter in Mexico', async () => {
    const inputs = party('from', {}, { isShipmentOnline: false, isShipmentDomestic: 'Y' });
    const form = await open({ ...inputs, isMXWalkFlow: true }, { country: 'MX' });
    await form.save();
    // One error for the whole form: the service point is the only thing missing, as it takes the
    // place of the address fields.
    expect(form.errors()).toEqual([MISSING]);

    const point = { countryCd: 'MX', svpName: 'Centro', addLn1: 'Madero 1', ctyNm: 'Mexico City', postCd: '06000' };
    form.answers['select-service-point-drawer'] = point;
    await form.tap('app-location-section [appChooser]');
    await form.find('[appChooser]', 'Centro');
    expect((await form.saved()).addressDetails).toMatchObject({ addLn1: 'Madero 1', ctryCd: 'MX', svpDetails: { svpName: 'Centro' } });
  });

  it('clears a service point like any other entry', async () => {
    const svpDetails = { countryCd: 'MX', svpName: 'Centro' };
    const inputs = party('from', { svpDetails }, { isShipmentOnline: false, isShipmentExport: 'Y' });
    const form = await open({ ...inputs, isMXWalkFlow: true }, { country: 'MX', isGuest: true });
    await form.find('[appChooser]', 'Centro');
    await form.tap('button', 'common_btnClearAll');
    // Waiting for the prompt of an empty chooser is the assertion here: `find` throws if Centro
    // stays.
    await form.find('[appChooser]', 'common_tapToSelect');
  });

  it('takes an import to Mexico neither from Mexico nor from a country that is ruled out', async () => {
    const inputs = party('from', MIA, { isShipmentOnline: false, isShipmentImport: 'Y' });
    // The countries are separated by `^`, so Cuba is ruled out as CU. Mexico isn't listed and is
    // refused for a reason of its own, hence the two different alerts.
    const settings = { shipmentCreationMXImportUnsupportedCountries: 'CU^KP' };
    const form = await open({ ...inputs, isMXWalkFlow: true }, { country: 'MX', settings });
    for (const name of ['Mexico', 'Cuba']) {
      await form.pickCountry(name);
      await vi.waitFor(() => expect(form.value('register_country')).toBe('Germany'));
    }
    expect(form.told).toEqual(['walkflow_intlShpmt', 'clickflow_unsupportedcountries_title']);
  });

  it('saves a billing address without the company and the tax number that it does not ask for', async () => {
    // As a sender, a French business without a VAT number is stopped. A billing address has no
    // field for it, so an error would be one that the user can't see or mend.
    const addressData = { ...MIA, ctryCd: 'FR', postCd: '75001', ctyNm: 'Paris', businessContact: 'Y' } as const;
    const form = await open({ addressPage: 'BillingAddress', addressData });
    expect((await form.saved()).addressDetails.ctyNm).toBe('Paris');
  });

  it("adds a pickup's address to the book once, although its cut-off fails at first", async () => {
    const dtmData = { schedulePickup: newSchedulePickup(BO), dateSelected: '2026-12-16' };
    const form = await open(
      { addressPage: 'SchedulePickup', dtmData },
      { carrier: { faults: { 'shipments/postalLocationCutoffV2': 'outage' } } },
    );
    await form.tick('addrflow_saveAddressbook');
    await form.type('locationadd_addLabelDetails', 'Bo');
    await form.save();
    // The entry is in the book by now, but the form stays open because the cut-off has failed. The
    // second save has to remember that and only ask for the cut-off again.
    expect([form.told, form.results]).toEqual([['rates_infoUnavailableTitle'], []]);

    faults(form.carrier.state).clear();
    expect((await form.saved()).cutOffInfo.publishDt).toBe('2026-12-16');
    expect((await backendBook()).filter(({ nickName }) => nickName === 'Bo')).toHaveLength(1);
  });

  it.each(['hollow', 'declined'] as const)('adds an entry to the book once, although the reply is %s', async (fault) => {
    const form = await open({ ...party('to', MIA) });
    await form.tick('addrflow_saveAddressbook');
    await form.type('locationadd_addLabelDetails', 'Mia');
    faults(form.carrier.state).set('registration/addUserAddress', fault);
    // With the list out of reach as well, the form can't look up whether the entry has arrived.
    // Both saves end in an error and leave the form open.
    faults(form.carrier.state).set('registration/getUserAddressesV2', 'outage');
    await form.save();
    await form.save();
    expect([form.told, form.results]).toEqual([['common_serverError', 'common_serverError'], []]);

    faults(form.carrier.state).clear();
    await form.type('locationadd_addLabelDetails', 'Mia, Berlin');
    await form.saved();
    // Collects the names that start with "Mia". A single one, with the later label, shows that the
    // last save changed the entry from the first attempt and didn't add a second.
    expect((await backendBook()).flatMap(({ nickName }) => (nickName?.startsWith('Mia') ? nickName : []))).toEqual(['Mia, Berlin']);
  });

  it("asks for a guest's first cut-off with the account that pays", async () => {
    const dtmData = { schedulePickup: newSchedulePickup(BO), dateSelected: '2026-12-16', pickupAccount: '123456789' };
    const form = await open({ addressPage: 'SchedulePickup', dtmData }, { isGuest: true });
    vi.spyOn(TestBed.inject(JWTService), 'verifyGuestNumber').mockResolvedValue(true);
    // The spy is set after the form has opened, so it records the calls from saving on.
    const cutOff = vi.spyOn(TestBed.inject(SchedulePickupService), 'getPostalLocationCutoff');
    await form.saved();
    expect(cutOff).toHaveBeenCalledWith(expect.objectContaining({ accountNo: '123456789' }));
  });

  describe('for an entry of the address book', () => {
    const ENTRY: UserAddress = { ...PLACE, _id: 'entry', nickName: 'Bo', isMyAddress: 'N', isDefault: 'N' };
    const FIRM = {
      businessContact: 'Y',
      taxID: 'BE0123456749',
      isVatTaxID: 'Y',
      EORINumber: 'BE0123456749',
      isFavouriteFrom: 'Y',
    } as const;
    const PHONES = { phoneNo: BO.phoneNo, phoneType: 'TEL', extension: '12', phoneNoOther: '+3222222222', phoneNoOtherType: 'TEL' };
    const pickup: AddressPageInputs = {
      addressPage: 'SchedulePickup',
      dtmData: { schedulePickup: newSchedulePickup(BO), dateSelected: '2026-12-16' },
    };
    // Adds the id of the entry to `dtmData` and keeps what is there; inputs without `dtmData` get
    // one with just the id. The cast is needed since the spread no longer fits one member of the
    // union.
    const withId = (inputs: AddressPageInputs, isAddID: string) =>
      ({ ...inputs, dtmData: { ...('dtmData' in inputs && inputs.dtmData), isAddID } }) as AddressPageInputs;

    it.each<[string, AddressPageInputs, Partial<UserAddress>]>([
      ["a pickup: a firm's numbers, marks and second phone", pickup, { ...FIRM, ...PHONES }],
      ["a sender: the user's home and default", party('from', BO), { isMyAddress: 'Y', isDefault: 'Y', name: '', phoneNo: '' }],
      [
        "a receiver: a contact with the user's own details",
        party('to', { ...BO, email: ANN.userEmail, phoneNo: ANN.userMobileNo }),
        { name: 'Bo', shippingEmail: ANN.userEmail },
      ],
    ])('keeps what does not show for %s', async (_, inputs, details) => {
      const entry = { ...ENTRY, ...details };
      const form = await open(withId(inputs, 'entry'), { book: [entry] });
      const update = vi.spyOn(TestBed.inject(AddressBookService), 'updateUserAddressOnline').mockResolvedValue({ _id: 'entry' });
      await form.tick('addrflow_updateAddressbookshipfrom');
      await form.type('locationadd_addressLine1', 'Rue Neuve 12');
      await form.saved();

      // The expected entry differs from the stored one in its street alone. Whatever the form
      // doesn't show, such as tax numbers, marks and the second phone, must therefore come through
      // unchanged, even where the form shows other details for the same address.
      const changed = { ...entry, addLn1: 'Rue Neuve 12' };
      expect(update.mock.lastCall?.[0]).toMatchObject({ isMyAddress: entry.isMyAddress, isDefault: entry.isDefault });
      expect(await TestBed.inject(UserAddressDao).getAddressById('entry')).toMatchObject(changed);
    });

    it('is saved with its numbers although nobody tells which ones its country has', async () => {
      // Without these settings the form can't tell which tax fields belong to the country. It must
      // hand the numbers on as they were and not drop them for want of a field.
      const faults = { 'shipments/shipmentTaxDocumentSettings': 'outage' } as const;
      const form = await open(
        {
          addressPage: 'Addressbook',
          addressType: 'AddressbookShippingAddressUpdate',
          addressData: { ...ENTRY, ...FIRM, name: 'Bo', companyNm: 'Bo' },
        },
        { carrier: { faults } },
      );
      const update = vi.spyOn(TestBed.inject(AddressBookService), 'updateUserAddressOnline').mockResolvedValue({ _id: 'entry' });
      await form.saved();
      expect(update.mock.lastCall?.[0]).toMatchObject(FIRM);
    });

    it.each(['N', 'deleted'])('offers no update of one that is not there: "%s"', async (id) => {
      const form = await open(withId(pickup, id));
      // The box for saving is awaited first. Otherwise the missing update would prove nothing, as
      // the page might not have drawn either box yet.
      await form.find('label', 'addrflow_saveAddressbook');
      expect(form.screen.textContent).not.toContain('addrflow_updateAddressbookshipfrom');
    });
  });

  describe("for the user's own address", () => {
    it('has to be filled in after a registration, and makes the first one the default', async () => {
      // An empty book makes this the user's first address, which has to become the default without
      // being asked for.
      const operations = { 'registration/getUserAddressesV2': () => [] };
      const form = await open({ ...OWN, isAddressMandate: true, isNewUserRegistered: true }, { carrier: { operations } });
      const reload = vi.fn();
      TestBed.inject(Events).subscribe(EVENT_RELOAD_LOCATIONS, reload);
      // Calls the handler of the back button directly. Neither it nor a close button may offer a
      // way out before the address is saved.
      await TestBed.inject(BackHandlers).of('add-address-new')?.();
      expect([form.results, form.screen.querySelector('[aria-label=ui_close]')]).toEqual([[], null]);

      await form.type('locationadd_addLabelDetails', 'Home');
      await form.type('locationadd_addressLine1', 'Rue Neuve 12');
      await form.type('newAddress_postal', '1000');
      await form.type('newAddress_city', 'Brussels');
      expect(await form.saved()).toEqual({ saved: true });
      expect(await TestBed.inject(UserAddressDao).getFirstDefaultAddress()).toMatchObject([{ nickName: 'Home', ctryCd: 'BE' }]);
      expect(reload).toHaveBeenCalledOnce();
      expect(form.globals.generalSettings().isFingerprintRegistration).toBe(true);
    });

    // Japan's pattern allows the characters from space to ~ and those from U+4E00 to U+9FFF, which
    // covers 千代田 1-1.
    it.each([
      ['Japan', 'JP', '[ -~\\u4e00-\\u9fff]', []],
      ['Belgium', 'BE', '', [REFUSED_CHARACTERS]],
    ])('takes a Japanese street or not in %s', async (_, country, ULVONonASCIIInput, errors) => {
      const form = await open(OWN, { country, settings: { ULVONonASCIIInput } });
      await form.type('locationadd_addressLine1', '千代田 1-1');
      await form.save();
      // The other fields are left empty, so their errors are taken out to leave what concerns the
      // street.
      expect(form.errors().filter((error) => error !== MISSING)).toEqual(errors);
    });

    it('asks before it clears, and before it is left with something typed', async () => {
      const form = await open(OWN);
      await form.type('locationadd_addLabelDetails', 'Home');
      form.answers['confirm'] = false;
      await form.tap('[aria-label=ui_close]');
      expect([form.told, form.results]).toEqual([['walkflow_sureLeave'], []]);

      form.answers['confirm'] = true;
      await form.tap('button', 'common_btnClearAll');
      await vi.waitFor(() => expect(['locationadd_addLabelDetails', 'register_country'].map(form.value)).toEqual(['', 'Belgium']));
      await form.tap('[aria-label=ui_close]');
      // The two questions are the refused leaving and the clearing. The last tap adds none, since
      // a cleared form has nothing to lose, and it closes with undefined instead of a result.
      await vi.waitFor(() => expect([form.told.length, form.results]).toEqual([2, [undefined]]));
    });
  });
});

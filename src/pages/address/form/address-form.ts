import { computed, inject, Injectable, Signal, signal } from '@angular/core';
import { FieldTree, form } from '@angular/forms/signals';
import { ADDRBOOK_TYPE_ADDRESSBOOK } from '@app/core/constants/address-pages';
import { Globals } from '@app/core/globals/globals';
import { AddressSetting } from '@app/core/records/address-setting';
import { countryNameOf } from '@app/core/records/country';
import { UserAddress } from '@app/core/records/user-address';
import { CacheService } from '@app/services/country/cache.service';
import { PlaceEntry } from '@app/shared/places/place-entry';
import { IN_ADDRESS } from '@app/shared/places/place-uses';
import { AddressSettingsDao } from '@app/storage/dao/address-settings.dao';
import { addressSchema, TOO_LONG } from './address-schema';
import { AddressValues, differs, emptyValues } from './address-values';
import { appliesTo, fieldRulesOf, LINES } from './field-rules';
import { flowOf } from './flow';
import { spread } from './long-lines';
import { TaxLookUps } from './tax-look-ups';
import { NO_TAX_IDS, taxRulesOf } from './tax-rules';

/** The values of the address form, and what flow and country make of them. The page provides it, and its sections inject it. */
@Injectable()
export class AddressForm {
  private readonly cache = inject(CacheService);
  private readonly globals = inject(Globals);
  private readonly table = inject(AddressSettingsDao);
  private readonly settings = signal<readonly AddressSetting[]>([]);
  private readonly countryCd = signal('');
  private work: Promise<unknown> = Promise.resolve();

  readonly lookUps = inject(TaxLookUps);
  readonly flow = signal(flowOf({ addressPage: ADDRBOOK_TYPE_ADDRESSBOOK }, this.globals.generalSettings()));
  readonly selectSVPSupported = signal(false);
  /** What the form was filled from. */
  readonly source = signal<Partial<UserAddress>>({});
  /** Its entry as the address book has it; empty when there is none. */
  readonly entry = signal<Partial<UserAddress>>({});
  readonly model = signal(emptyValues());

  /** The country in force. It stays, with its address, while another name is typed over it: the change may be called off. */
  readonly ctryCd = this.countryCd.asReadonly();
  private readonly countryName = computed(() => {
    const country = this.cache.getCountryByCode(this.ctryCd());
    return country ? countryNameOf(country) : this.ctryCd();
  });
  readonly validCountry = computed(() => !!this.ctryCd() && this.model().ctryNm.trim() === this.countryName());
  readonly rules = computed(() => fieldRulesOf(this.settings(), this.flow()));

  /** At the counter in Mexico, the Mexican end is a service point. Only the receiver of a domestic shipment has a choice. */
  readonly offersServicePoint = computed(() => this.selectSVPSupported() && !!this.flow().mexico && this.flow().hasFixedCountry);
  readonly showSVPToggle = computed(() => this.offersServicePoint() && this.flow().mexico === 'domestic' && this.flow().name === 'to');
  readonly isShipAtServicePoint = computed(() =>
    this.showSVPToggle() ? this.model().isShipAtServicePointToggle : this.offersServicePoint(),
  );
  readonly showsLocation = computed(() => this.validCountry() && !this.isShipAtServicePoint());

  readonly isResidential = computed(
    () => this.model().addResidentialAddress && (this.flow().name !== 'to' || this.rules().showResidentialAddress),
  );
  readonly isAddAddress = computed(() => !this.entry()._id);
  readonly offersSaving = computed(() => this.flow().offersSaving && !this.globals.isGuest() && this.showsLocation());
  /** What saving does to the address book. */
  readonly bookAction = computed(() => {
    if (this.flow().isAddressbook) return this.isAddAddress() ? 'add' : 'update';
    if (!this.offersSaving()) return undefined;
    if (this.model().addToAddressBook) return 'add';
    return this.model().updateToAddressBook ? 'update' : undefined;
  });

  readonly taxRules = computed(() => {
    if (!this.flow().hasTaxIds || !this.validCountry()) return NO_TAX_IDS;
    return taxRulesOf({
      rules: this.rules(),
      tax: this.lookUps.country(),
      demands: this.lookUps.demands(),
      role: this.flow().name === 'from' ? 'SP' : 'RV',
      isBusiness: this.model().addBusinessContact,
    });
  });
  readonly documentType = computed(() => {
    const chosen = this.model().tax.taxDocTypeCode.toUpperCase();
    return this.taxRules().documentTypes.find(({ code }) => code.toUpperCase() === chosen);
  });

  readonly fields: FieldTree<AddressValues> = form(this.model, (address) => addressSchema(address, this));
  readonly place: PlaceEntry = new PlaceEntry(this.fields.place, IN_ADDRESS);

  /** The name of the country doesn't count. */
  readonly isAllFieldsCleared: Signal<boolean> = computed(
    () => !differs({ ...this.model(), ctryNm: '' }, { ...this.cleared(), ctryNm: '' }),
  );

  /**
   * Puts a country into force with these values; all others stay, and stay the user's own. Ends when its fields show; saving waits for what is
   * still being asked then.
   */
  async fill(countryCd: string, values: Partial<AddressValues>): Promise<void> {
    const isOther = countryCd !== this.ctryCd();
    this.countryCd.set(countryCd);
    this.model.update((before) => ({ ...before, ...values }));
    for (const name of Object.keys(values) as (keyof AddressValues)[]) this.fields[name]().reset();
    this.restoreCountry();
    if (isOther) await this.waitFor(this.loadRules(countryCd));
    this.fitLengths();
    void this.verify();
  }

  restoreCountry(): void {
    this.fields.ctryNm().reset(this.countryName());
  }

  clearAllFields(): void {
    this.fields().reset(this.cleared());
  }

  /** Checks the place against the reference data, and then what customs want between it and the shipment's other end. */
  async verify(): Promise<void> {
    await this.place.verify();
    await this.checkLane();
  }

  /** Has saving wait for something that may still change the form. */
  waitFor<T>(work: Promise<T>): Promise<T> {
    this.work = Promise.allSettled([this.work, work]);
    return work;
  }

  /** Ends when the form knows all that is wrong with it. */
  async settled(): Promise<void> {
    let awaited: Promise<unknown> | undefined;
    while (awaited !== this.work) await (awaited = this.work);
    if (this.showsLocation()) await this.place.verified();
    await this.checkLane();
  }

  private async loadRules(countryCd: string): Promise<void> {
    const flow = this.flow();
    this.settings.set([]);
    if (flow.hasTaxIds) void this.waitFor(this.lookUps.setCountry(countryCd));
    const [settings] = await Promise.all([
      this.table.getAddressSettings(countryCd).catch(() => []),
      this.place.setCountry(countryCd, (setting) => appliesTo(flow, setting)),
    ]);
    if (countryCd === this.ctryCd()) this.settings.set(settings);
  }

  private async checkLane(): Promise<void> {
    if (!this.flow().hasTaxIds || !this.ctryCd()) return;
    const { city, postCode } = this.model().place;
    await this.lookUps.checkLane(this.flow(), { ctryCd: this.ctryCd(), ctyNm: city, zip: postCode, srvACd: this.place.serviceArea() });
  }

  /** An address from the book, a map or another country may be too long here. What doesn't fit is marked, for the user to shorten. */
  private fitLengths(): void {
    const [fields, rules] = [this.fields, this.rules()];
    const lines = LINES.filter((line) => rules[line].need !== 'hidden');
    const texts = spread(
      lines.map((line) => fields[line]().value()),
      lines.map((line) => rules[line].maxLength),
    );
    for (const [index, line] of lines.entries()) fields[line]().value.set(texts[index]);
    const isTooLong = (field: FieldTree<string>) =>
      field()
        .errors()
        .some(({ kind }) => kind === TOO_LONG);
    const limited = [...LINES.map((line) => fields[line]), fields.name, fields.companyNm, fields.tax.vatTaxID, fields.tax.EORINumber];
    for (const field of limited.filter(isTooLong)) field().markAsTouched();
  }

  /** A fixed country stays, and so do the dialling codes and the kind of tax document. */
  private cleared(): AddressValues {
    const { ctryNm, primary, secondary, tax } = this.model();
    const empty = emptyValues();
    return {
      ...empty,
      ctryNm: this.flow().hasFixedCountry ? ctryNm : '',
      primary: { ...empty.primary, ctryCd: primary.ctryCd },
      secondary: { ...empty.secondary, ctryCd: secondary.ctryCd },
      tax: { ...empty.tax, taxDocTypeCode: tax.taxDocTypeCode },
    };
  }
}

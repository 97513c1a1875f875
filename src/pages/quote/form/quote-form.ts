import { computed, effect, inject, Injectable, linkedSignal, signal, untracked } from '@angular/core';
import { form, hidden } from '@angular/forms/signals';
import { NO_ACCOUNT_PROPER } from '@app/core/constants/account-numbers';
import { Globals } from '@app/core/globals/globals';
import { ValueCurrency } from '@app/core/records/currency';
import { PackageOffer } from '@app/core/records/package';
import { getToday } from '@app/core/utils/date-now';
import { CacheService } from '@app/services/country/cache.service';
import { PackageLimits, PackageTerms } from '@app/shared/packages/package-limits';
import { PackageLine } from '@app/shared/packages/package-line';
import { DutiableRule, DUTY_FREE, isDomestic } from '@app/shared/places/dutiable-rule';
import { DeclaredValueLimits } from '@app/shared/rates/declared-value-limits';
import { availableCurrencies, defaultCurrency, valueCurrency } from '@app/shared/rates/value-currencies';
import { LookUps } from '@app/ui/forms/look-ups';
import { mandatory, MISSING, rule } from '@app/ui/forms/rules';
import { QuotePlace } from './quote-place';
import { QuoteUser } from './quote-user';

interface Quote {
  /** The shipping date, "YYYY-MM-DD". */
  defaultDate: string;
  typeOfShipment: PackageOffer['typeOfShipment'] | '';
  origin: QuotePlace | null;
  destination: QuotePlace | null;
  packages: PackageLine[];
  /** What was entered for documents, while it is packages, or in other units. */
  otherKinds: Partial<Record<string, PackageLine[]>>;
  declaredValue: string;
  /** What the user chose in the account drawer; while empty, the preselection counts. */
  chosenAccount: string;
  enableBusinessTariffRate: boolean;
}

function emptyQuote(defaultDate: string): Quote {
  return {
    defaultDate,
    typeOfShipment: '',
    origin: null,
    destination: null,
    packages: [],
    otherKinds: {},
    declaredValue: '',
    chosenAccount: '',
    enableBusinessTariffRate: false,
  };
}

/** The values of a quote, what follows from them, and their rules. Each section shows once those above it are answered. */
@Injectable()
export class QuoteForm {
  private readonly cache = inject(CacheService);
  private readonly dutiableRule = inject(DutiableRule);
  private readonly globals = inject(Globals);
  private readonly lookUps = inject(LookUps);
  private readonly packageLimits = inject(PackageLimits);
  private readonly user = inject(QuoteUser);
  private readonly valueLimits = inject(DeclaredValueLimits);

  readonly model = signal(emptyQuote(getToday()));

  // Where from and where to

  private readonly origin = computed(() => this.model().origin);
  private readonly destination = computed(() => this.model().destination);
  private readonly userCountry = computed(() => this.cache.getCountryByCode(this.globals.countryCd()));

  /** Both ends, once both are chosen. */
  readonly lane = computed(() => {
    const [from, to] = [this.origin(), this.destination()];
    return from && to ? { from, to } : undefined;
  });
  /** The user's own country until an origin is chosen. */
  readonly originCountryCd = computed(() => this.origin()?.locObj.ctryCd.toUpperCase() ?? this.globals.countryCd());
  readonly isDomestic = computed(() => {
    const lane = this.lane();
    return !!lane && isDomestic(lane.from.locObj, lane.to.locObj);
  });

  // What is shipped

  readonly isPackage = computed(() => this.model().typeOfShipment === 'package');
  readonly packageSelected = computed(() => this.model().packages.length > 0);
  readonly weight_KG = computed(() => {
    const unit = this.cache.getCountryByCode(this.originCountryCd())?.WgtUom || this.userCountry()?.WgtUom || 'KG';
    return unit.toUpperCase() === 'KG';
  });
  readonly packageTerms = computed<PackageTerms>(() => ({ weight_KG: this.weight_KG(), allowsSeveral: !this.user.isDropOffOnly() }));

  readonly duty = this.lookUps.add({
    name: 'shipping_customsRules',
    params: () => (this.isPackage() ? this.lane() : undefined),
    loader: ({ params: { from, to } }) =>
      this.dutiableRule.decide({ ...from.locObj, srvACd: from.srvACd }, { ...to.locObj, srvACd: to.srvACd }),
    defaultValue: DUTY_FREE,
  });
  readonly isDutiable = computed(() => this.duty.value().isDutiable);
  readonly loadCompletedIntra = computed(() => !this.duty.isLoading() && !this.duty.error());
  /** The sections below the packages can be shown. */
  readonly showsDetails = computed(() => this.packageSelected() && this.loadCompletedIntra());

  // The account

  readonly newAccountNumber = computed(() => this.model().chosenAccount || this.user.preselectedAccount());
  /** The number that prices are asked for; empty for none. */
  readonly customerAccNo = computed(() => (this.newAccountNumber() === NO_ACCOUNT_PROPER ? '' : this.newAccountNumber()));
  private readonly offersBusinessTariff = computed(
    () => this.globals.generalSettings().splitAccountVATEnabled === 'Y' && !this.user.isAccountUser() && !this.customerAccNo(),
  );

  // The declared value

  private readonly laneCurrency = this.lookUps.add({
    name: 'rates_currency',
    params: () => ({ countryCd: this.originCountryCd(), isDomestic: this.isDomestic() }),
    loader: async ({ params: { countryCd, isDomestic } }) => {
      const groups = await this.cache.getCurrencyGroups(countryCd);
      const lane = isDomestic ? 'domestic' : 'declared';
      return { usual: defaultCurrency(groups, lane), offered: availableCurrencies(groups, lane).map(({ value }) => value) };
    },
  });
  readonly pickedCurrency = signal<ValueCurrency | undefined>(undefined);
  /** What the user has picked, where the lane offers it, else the lane's default. A lane without one keeps the currency from before. */
  readonly currency = linkedSignal<ValueCurrency | undefined, ValueCurrency>({
    source: () => {
      const [picked, lane] = [this.pickedCurrency(), this.laneCurrency.value()];
      return picked && lane?.offered.includes(picked.currency) ? picked : lane?.usual;
    },
    computation: (wanted, before) => wanted ?? before?.value ?? valueCurrency({ value: this.userCountry()?.ISOCur ?? '' }),
  });
  /** The currency in which the highest value is needed; customers with an account have no such limit. */
  private readonly limitedCurrency = computed(() =>
    this.showsDetails() && !this.user.isAccountUser() ? this.currency().currency : undefined,
  );
  private readonly maximum = this.lookUps.add({
    name: 'rates_decValue',
    params: this.limitedCurrency,
    loader: ({ params }) => this.valueLimits.maximumIn(params),
  });

  private readonly displayDeclareValue = computed(() =>
    this.valueLimits.displayDeclareValue({ isDocument: !this.isPackage(), isDomestic: this.isDomestic(), isDutiable: this.isDutiable() }),
  );

  readonly fields = form(this.model, (quote) => {
    mandatory(quote.typeOfShipment);
    for (const side of [quote.origin, quote.destination]) {
      hidden(side, { when: () => !this.model().typeOfShipment });
      mandatory(side);
    }

    hidden(quote.packages, { when: () => !this.model().typeOfShipment || !this.lane() });
    this.packageLimits.applyTo(quote.packages, this.packageTerms);

    hidden(quote.declaredValue, { when: () => !this.showsDetails() || !this.displayDeclareValue() });
    mandatory(quote.declaredValue, { when: this.isDutiable });
    rule(quote.declaredValue, (text) => this.valueLimits.problemWith(text, this.currency(), this.maximum.value()?.amount));

    hidden(quote.chosenAccount, { when: () => !this.showsDetails() || !this.user.enableExpressAccount() });
    rule(quote.chosenAccount, () => this.user.isAccountUser() && !this.customerAccNo() && MISSING);

    hidden(quote.enableBusinessTariffRate, { when: () => !this.showsDetails() || !this.offersBusinessTariff() });
  });

  constructor() {
    // An amount means something else in another currency, so it is typed anew
    const currency = computed(() => this.currency().currency);
    effect(() => {
      currency();
      untracked(() => this.fields.declaredValue().reset(''));
    });
  }

  /** Only the shipping date stays. */
  startNewQuote(): void {
    this.fields().reset(emptyQuote(this.model().defaultDate));
    this.pickedCurrency.set(undefined);
    this.user.recheck();
  }
}

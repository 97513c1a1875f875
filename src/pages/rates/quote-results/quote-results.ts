import { computed, inject, Injectable, linkedSignal, signal } from '@angular/core';
import { SHIPMENT_FEATURE_LISTING_GUEST, SHIPMENT_FEATURE_LISTING_LOGIN } from '@app/core/constants/features';
import { RATES_ERROR_410301 } from '@app/core/constants/rates';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { Latest } from '@app/core/latest';
import { FAILED, lookUp } from '@app/core/look-up';
import { QuoteChoice, QuotesDetailsNavData } from '@app/core/records/quotes-details-nav-data';
import { findChosen, ProductCodes, RateOption, RatesRequest } from '@app/core/records/rates';
import { SecurityService } from '@app/services/session/security.service';
import { totalPieces } from '@app/shared/packages/package-line';
import { isOutage } from '@app/shared/rates/rate-errors';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { onNewChance } from '@app/ui/forms/look-ups';
import { DeliveryMode, isPaidOnline } from './delivery-modes';
import { modesToRate, offeredFor } from './mode-plan';
import { ModeRates, RatedMode } from './mode-rates';
import { QuoteTerms } from './next-steps';
import { Eligibility, NOT_ELIGIBLE, OnlineEligibility } from './online-eligibility';

export interface RatedQuote {
  quote: QuotesDetailsNavData;
  terms: QuoteTerms & Eligibility;
  /** Those with products, in the order in which they are shown. */
  modes: RatedMode[];
  /** Those for which the backend gave no answer. */
  missing: DeliveryMode[];
}

/** The prices of one quote, and which of them the user looks at and has chosen. */
@Injectable()
export class QuoteResults {
  private readonly eligibility = inject(OnlineEligibility);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly modeRates = inject(ModeRates);
  private readonly security = inject(SecurityService);
  private readonly latest = new Latest();
  private readonly answer = signal<RatedQuote | undefined>(undefined);

  /** Nothing until all modes have answered. */
  readonly rated = this.answer.asReadonly();
  /** The shown mode stays until it is gone. */
  readonly segment = linkedSignal<RatedMode[], DeliveryMode | undefined>({
    source: () => this.rated()?.modes ?? [],
    computation: (modes, before) => (modes.find(({ mode }) => mode === before?.value) ?? modes.at(0))?.mode,
  });
  readonly shown = computed(() => this.rated()?.modes.find(({ mode }) => mode === this.segment()));
  /** The product that the user has tapped, wherever it is on offer. */
  readonly chosen = signal<ProductCodes | undefined>(undefined);
  /** The only product of a mode is chosen from the start. */
  readonly selected = computed<RateOption | undefined>(() => {
    const [products = [], chosen] = [this.shown()?.products, this.chosen()];
    return products.length === 1 ? products[0] : findChosen(products, chosen);
  });
  readonly promoCode = computed(() => this.rated()?.modes.find(({ promoCode }) => promoCode)?.promoCode ?? '');

  readonly choice = computed<QuoteChoice>(() => ({ mode: this.segment(), product: this.chosen(), promoCode: this.promoCode() }));

  constructor() {
    onNewChance(() => void this.loadMissing());
  }

  async load(quote: QuotesDetailsNavData): Promise<void> {
    const call = this.latest.next();
    this.answer.set(undefined);
    const rated = await this.rate(quote);
    if (call.aborted) return;
    this.answer.set(rated);
    const before = rated.modes.find(({ mode }) => mode === quote.choice?.mode);
    if (before) this.segment.set(before.mode);
    this.chosen.set(quote.choice?.product);
  }

  /** Asks again for what got no answer. The other prices stay as they are, with the promo code and the chosen product. */
  async loadMissing(): Promise<void> {
    const before = this.rated();
    if (!before?.missing.length) return;
    if (!before.modes.length) return this.load(before.quote);
    const call = this.latest.next();
    const rated = await this.rate(before.quote, before.modes);
    if (call.aborted) return;
    // A promo code may have been applied meanwhile.
    this.answer.update((now) => ({
      ...rated,
      modes: rated.modes.map((each) => now?.modes.find(({ mode }) => mode === each.mode) ?? each),
    }));
  }

  /** Rates what is paid online again, with a promo code or without one. When that fails, the prices and the code stay as they were. */
  async rateWithPromoCode(promoCode: string): Promise<void> {
    const rated = this.rated();
    if (!rated) return;
    const paidOnline = rated.modes.find(({ mode }) => isPaidOnline(mode));
    const renewed = paidOnline && (await this.modeRates.rate(paidOnline.mode, rated.quote.ratesDTO, promoCode));
    if (!renewed) throw new Failure(RATES_ERROR_410301);
    // Modes that were missing may have come meanwhile.
    this.answer.update((now) => now && { ...now, modes: now.modes.map((each) => (each.mode === renewed.mode ? renewed : each)) });
  }

  /** `known`: the modes that needn't be asked for again. */
  private async rate(quote: QuotesDetailsNavData, known: readonly RatedMode[] = []): Promise<RatedQuote> {
    const { ratesDTO } = quote;
    const isSignedIn = this.security.userAlreadyLogin();
    const offered = offeredFor(quote, isSignedIn, this.globals.generalSettings());
    const features = isSignedIn ? SHIPMENT_FEATURE_LISTING_LOGIN : SHIPMENT_FEATURE_LISTING_GUEST;
    const [eligibility, [createsOnline, createsDropOff]] = await Promise.all([
      lookUp(this.eligibility.check(ratesDTO, offered.click)),
      Promise.all(features.map((code) => this.features.findCountryBaseFeatureStatus(code))),
    ]);

    const isUnknown = eligibility === FAILED;
    const terms = isUnknown ? NOT_ELIGIBLE : eligibility;
    const planned = modesToRate(offered, terms.isEligible);
    const answers = await Promise.allSettled(
      planned.map(async (mode) => known.find((rated) => rated.mode === mode) ?? this.modeRates.rate(mode, ratesDTO)),
    );
    const answered = planned.filter((_, index) => {
      const answer = answers[index];
      return answer.status === 'fulfilled' || !isOutage(answer.reason);
    });
    const modes = answers.flatMap((answer) => (answer.status === 'fulfilled' && answer.value) || []);
    // With an account, the phone is only for what can't be shipped online.
    const dropsPhone = !!ratesDTO.customerAccNo && !planned.includes('counter') && modes.at(0)?.mode === 'shipOnline';
    return {
      quote,
      modes: dropsPhone ? modes.slice(0, 1) : modes,
      missing: modesToRate(offered, isUnknown || terms.isEligible).filter((mode) => !answered.includes(mode)),
      terms: {
        ...terms,
        click: offered.click,
        walk: offered.walk,
        createsOnline,
        createsDropOff,
        isPaymentBlocked: quote.isNotPaymentBlockRestrictedCountry !== 'Y',
        isPickupMandatory: !!quote.isPickupMandatory,
        multiPieceNotSupported: this.hasTooManyPieces(ratesDTO),
      },
    };
  }

  /** Only Mexico's service points take several pieces. */
  private hasTooManyPieces({ packages, fromLocObj }: RatesRequest): boolean {
    const total = totalPieces(packages);
    const maxPiecesAllowed = Number(this.globals.generalSettings().shipmentCreationMaxPieces || 1);
    return total > maxPiecesAllowed || (total > 1 && fromLocObj.ctryCd !== 'MX');
  }
}

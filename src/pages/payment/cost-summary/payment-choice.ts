/*
 * Keeps the online payment data in the shipment draft and turns it into what is submitted. Reads
 * go through data, and changes go through update, which writes a whole new object to the draft.
 * The list of methods is held here instead, filled from the rates on opening and from the settings
 * service when the category changes; the methods on offer and the chosen one are derived from
 * both. CostSummary must be open before the data is first read, because the initial choice takes
 * the sender from its rates. forSubmission combines the result with the rates.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import { ADDRBOOK_BILLINGADDRESS_PAGE } from '@app/core/constants/address-pages';
import { ADOBE_MODULE_BILLING_ADDRESS } from '@app/core/constants/analytics';
import { Globals } from '@app/core/globals/globals';
import { FinalPaymentData } from '@app/core/records/final-payment-data';
import { PaymentCard } from '@app/core/records/payment-card';
import { RatesData } from '@app/core/records/rates';
import { isLikeWorldlinePaymentProviderHandling } from '@app/core/utils/shipping-util';
import { CacheService } from '@app/services/country/cache.service';
import { ConfirmedShipment } from '@app/services/shipping/requests/confirmed-shipment';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { RateFormats } from '@app/shared/rates/rate-formats';
import { ShipmentDraft } from '@app/shared/shipment/shipment-draft';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { CostSummary } from './cost-summary';
import { billingAddressForPayment, senderAsBillingAddress, shippingAddressForPayment } from './payment-addresses';

/**
 * Spread over the payment data to clear the method; both fields go together, so that no code is
 * left behind without its method.
 */
const NO_METHOD = { paymentTypeSelected: '', code: '' };

/** How a shipment is paid online: category, method and billing address. The draft holds them, so that they are there on the next visit. */
@Injectable()
export class PaymentChoice {
  private readonly alerts = inject(AlertUtil);
  private readonly cache = inject(CacheService);
  private readonly draft = inject(ShipmentDraft);
  private readonly formats = inject(RateFormats);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly settings = inject(ShipmentSettingsService);
  private readonly summary = inject(CostSummary);
  private readonly allMethods = signal<readonly PaymentCard[]>([]);

  /** With the other providers the method is chosen on their own page. */
  readonly isWLPaymentProvider = computed(() =>
    isLikeWorldlinePaymentProviderHandling(this.globals.generalSettings().shipmentCreationPaymentProvider),
  );
  /**
   * Until the first update the draft holds nothing and the initial choice is computed from the
   * sender. After that the stored object wins, even if the sender changes.
   */
  readonly data = computed(() => this.draft.finalPaymentData() ?? this.firstChoice());
  readonly paymentOthersList = computed(() =>
    this.allMethods().filter(({ paymentCategory }) => isSame(paymentCategory, this.data().paymentCategorySelected)),
  );
  /**
   * Looked up by description within the current category, so a stored method that the list no
   * longer has counts as not chosen.
   */
  readonly method = computed(() =>
    this.paymentOthersList().find(({ description }) => isSame(description, this.data().paymentTypeSelected)),
  );
  /**
   * The order protects the lookup: isPaidOnline is false while the summary isn't open, and then
   * method, which may need the sender's address, isn't read.
   */
  readonly isIncomplete = computed(() => this.summary.isPaidOnline() && this.isWLPaymentProvider() && !this.method());

  /** Each visit begins with the category that was chosen in the first step. */
  open(): void {
    const { paymentOthersList = [], otherPaymentAccountType } = this.summary.rates();
    const paymentCategorySelected = otherPaymentAccountType ?? '';
    // Must be worked out before update overwrites the old category. A draft with "card" and rates
    // with "Card" keep the method; "card" and "Wallet" clear it. Spreading false, when the method
    // is kept, adds nothing.
    const keepsMethod = isSame(paymentCategorySelected, this.data().paymentCategorySelected);
    this.allMethods.set(paymentOthersList);
    this.update({ paymentCategorySelected, isPaymentError: false, ...(!keepsMethod && NO_METHOD) });
  }

  update(changes: Partial<FinalPaymentData>): void {
    this.draft.finalPaymentData.set({ ...this.data(), ...changes });
  }

  /** The first choice in a category shows what there is to know about paying. */
  async choose({ description, code }: PaymentCard): Promise<void> {
    // Read before the update, which sets the flag to true; read afterwards, the information would
    // not open at all.
    const { isPaymentInfoDisplayed } = this.data();
    this.update({ paymentTypeSelected: description, code, isPaymentInfoDisplayed: true });
    if (!isPaymentInfoDisplayed) await this.openOtherPaymentInfo();
  }

  async openOtherPaymentInfo(): Promise<void> {
    const { amount, currency } = this.summary.product();
    const text = this.summary.shipment().otherPaymentInfoText ?? '';
    // A function as replacement puts the price in literally. In a plain string, replace would
    // treat sequences such as "$$" or "$&" as patterns. Only the first {totalSum} is filled.
    const otherPaymentInfoText = text.replace('{totalSum}', () => this.formats.price(amount, currency));
    await this.overlays.drawer('shipment-creation-payment-info-drawer', { otherPaymentInfoText });
  }

  /** The category changes only together with its methods. */
  async openPaymentCategoryDrawer(): Promise<void> {
    const { paymentOthersCategoryList = [], fromLocObj } = this.summary.rates();
    const { paymentCategorySelected, isPaymentInfoDisplayed } = this.data();
    const picked = await this.overlays.drawer('shipment-creation-payment-category-drawer', {
      paymentOthersCategoryList,
      paymentCategorySelected,
    });
    // Closed without a pick, the drawer changes nothing.
    if (!picked) return;
    // A failed request becomes null and ends in the alert below, with the old category, methods
    // and choice untouched.
    const methods = await this.alerts.while(() => this.settings.getShipmentPaymentCardType(fromLocObj.ctryCd)).catch(() => null);
    if (!methods) return this.alerts.showAlert('clickflow_serviceError', 'clickflow_serviceErrorDesc');
    this.allMethods.set(methods);
    // Picking the same category again still clears the method, but keeps the information marked as
    // shown. With another category the flag becomes false, so the next choice opens it again.
    const isSameCategory = picked.paymentCategorySelected === paymentCategorySelected;
    this.update({ ...picked, ...NO_METHOD, isPaymentInfoDisplayed: isPaymentInfoDisplayed && isSameCategory });
  }

  async openBillingAddressDrawer(): Promise<void> {
    const result = await this.overlays.drawer('add-address-new', {
      addressPage: ADDRBOOK_BILLINGADDRESS_PAGE,
      addressData: this.data().billingAddressData,
      analyticsData: { fromModule: ADOBE_MODULE_BILLING_ADDRESS },
    });
    // Only a result that carries ctryNm is an address to store; its country name is added, since
    // it comes beside the address details.
    if (result && 'ctryNm' in result) this.update({ billingAddressData: { ...result.addressDetails, ctryNm: result.ctryNm } });
  }

  /** What a card payment adds to the shipment that is sent. */
  forSubmission(): Pick<ConfirmedShipment, 'rates' | 'billingAddress' | 'shippingAddress'> {
    const rates = this.withPaymentProduct(this.summary.rates());
    const { fromLocObj, toLocObj } = rates;
    // With useBillAddress the sender is converted from the current rates, not from the stored
    // billingAddressData, so a later change of sender is included.
    const { useBillAddress, billingAddressData } = this.data();
    const billingAddress = useBillAddress
      ? billingAddressForPayment(senderAsBillingAddress(fromLocObj), this.cache.getCountryByPELMOName(fromLocObj.ctryCd, fromLocObj.ctryNm))
      : billingAddressForPayment(billingAddressData, this.cache.getCountryNameByCode(billingAddressData.ctryCd) ?? null);
    return { rates, billingAddress, shippingAddress: shippingAddressForPayment(toLocObj) };
  }

  /**
   * The fields after the spread replace those in the rates. Without a method they become
   * undefined, so nothing from an earlier choice is sent along.
   */
  private withPaymentProduct(rates: RatesData): RatesData {
    const category = this.data().paymentCategorySelected;
    // A missing account type counts as an empty string, so it equals a category of ''. If the
    // rates say "Card" and the user picked "Wallet", both otherPaymentAccountType and
    // customerAccNo become "Wallet".
    const isChanged = category !== (rates.otherPaymentAccountType ?? '');
    const method = this.method();
    return {
      ...rates,
      ...(isChanged && { otherPaymentAccountType: category, customerAccNo: category }),
      paymentProductId: method?.productId,
      cardDescription: method?.description,
      code: method?.code,
      paymentMethod: method?.paymentMethod,
      showResultPage: method?.showResultPage,
      tokenization: method?.tokenization,
      recurringAllowed: method?.recurringAllowed,
      saveCreditCardData: method?.saveCreditCardData,
    };
  }

  private firstChoice(): FinalPaymentData {
    return {
      billingAddressData: senderAsBillingAddress(this.summary.rates().fromLocObj),
      useBillAddress: true,
      isPaymentError: false,
      isPaymentInfoDisplayed: false,
      paymentCategorySelected: '',
      paymentTypeSelected: '',
    };
  }
}

/**
 * The defaults stand in for undefined, so a missing value and '' are the same; null is not covered
 * by them.
 */
const isSame = (one = '', other = '') => one.toLowerCase() === other.toLowerCase();

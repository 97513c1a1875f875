import { inject, Injectable } from '@angular/core';
import { FEATURE_CODE_CREDITACCOUNT, FEATURE_CODE_SHIPDROPOFF, FEATURE_CODE_SHIPONLINE } from '@app/core/constants/features';
import { DIMENSION_WEIGHT, DIMENSION_WEIGHT_LB } from '@app/core/constants/units';
import { toIndicator } from '@app/core/records/indicator';
import { RatesRequest } from '@app/core/records/rates';
import { ShipmentDetailsData } from '@app/core/records/shipment-details-data';
import { notBeforeToday, setShipmentDates } from '@app/core/utils/date-convert';
import { decimalText } from '@app/core/utils/decimal-text';
import { PackageFormat } from '@app/shared/packages/package-format';
import { packageOf } from '@app/shared/packages/package-line';
import { flags, texts } from '@app/shared/shipment/fields';
import { locObjOf, Party } from './party';
import { dutiesPayer, NO_PAYERS, transportAccount } from './payers';
import { ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentForm } from './shipment-form';
import { ShipmentInsurance } from './shipment-insurance';
import { ShipmentLane } from './shipment-lane';
import { ShipmentPayment } from './shipment-payment';
import { ShipmentUser } from './shipment-user';
import { ShipmentValues } from './shipment-values';

type Part = Partial<ShipmentDetailsData>;

/** Makes of a complete form the record of the second step. What was entered in a field that is hidden by now is left out. */
@Injectable()
export class ShipmentHandOver {
  private readonly entries = inject(ShipmentEntries);
  private readonly fields = inject(ShipmentForm).fields;
  private readonly flow = inject(ShipmentFlow);
  private readonly format = inject(PackageFormat);
  private readonly insurance = inject(ShipmentInsurance);
  private readonly lane = inject(ShipmentLane);
  private readonly payment = inject(ShipmentPayment);
  private readonly user = inject(ShipmentUser);
  private readonly values = inject(ShipmentValues);

  prepareRates(origin: Party, destination: Party): ShipmentDetailsData {
    const { flow, lane } = this;
    return structuredClone({
      ratesDTO: this.ratesRequest(origin, destination),
      shipmentOnline: flow.shipmentOnline(),
      shipmentDropOff: flow.shipmentDropOff(),
      isMXWalkFlow: flow.isMXWalkFlow(),
      isEdit: flow.isEdit(),
      ...flow.promocode(),
      pickupADTSettings: lane.pickupADTSettings(),
      intraEUCountriesSelected: lane.intraEUCountriesSelected(),
      ...parties(origin, destination),
      ...this.contents(),
      ...this.payers(),
    });
  }

  private ratesRequest(origin: Party, destination: Party): RatesRequest {
    const { defaultDate, packages, insuredValue } = this.entries.model();
    const { currency, currencyDecimal } = this.values.currency();
    const [weight_KG, declaredValue, isInsured] = [this.lane.weight_KG(), this.values.declaredValue(), this.insurance.isShipmentIns()];
    return {
      shippingDate: notBeforeToday(setShipmentDates(defaultDate)),
      timezoneOffset: this.lane.shipperTimezoneOffset() ?? '',
      fromLocObj: locObjOf(origin),
      toLocObj: locObjOf(destination),
      senderTaxId: origin.address.taxID,
      isResidentialSrv: destination.isAddType === 'Y',
      ...this.flow.service(),

      packages: packages.map((line) => packageOf(line, weight_KG)),
      dimensionWeight: weight_KG ? DIMENSION_WEIGHT : DIMENSION_WEIGHT_LB,
      weightDecimalPlace: this.format.packageMaxDecimal(),
      dutiable: toIndicator(this.lane.isDutiable()),
      currencyCode: currency,
      declaredCurrency: currency,
      declaredValue: declaredValue ? decimalText(declaredValue, currencyDecimal) : '0',
      isShipmentIns: toIndicator(isInsured),
      insuredValue: isInsured ? decimalText(insuredValue, currencyDecimal) : 0,
      isExtendedLiabilitySrv: this.insurance.isExtendedLiabilitySrv(),

      shipmentCreation: true,
      ...this.wayOfShipping(),
    };
  }

  private wayOfShipping(): Partial<RatesRequest> {
    const payers = this.payment.selections() ?? NO_PAYERS;
    const [shipmentOnline, otherAccountPayment] = [this.flow.shipmentOnline(), this.payment.otherAccountPayment()];
    const shipmentType = shipmentOnline ? FEATURE_CODE_SHIPONLINE : FEATURE_CODE_SHIPDROPOFF;
    const isPaidByCard = shipmentOnline && otherAccountPayment;
    return {
      shipmentOnline,
      isShipmentDropOff: !shipmentOnline,
      shipmentType,
      shipmentCategory: this.flow.shipmentCategory(),
      shipmentAccountType: isPaidByCard ? FEATURE_CODE_CREDITACCOUNT : shipmentType.toUpperCase(),
      customerAccNo: shipmentOnline ? transportAccount(payers) : null,
      otherAccountPayment,
      otherPaymentAccountType: isPaidByCard ? payers.transportAcc : null,
      ...flags(payers, 'isDutyTaxesSrv', 'isThirdPartySrv', 'isThirdPartyTransportSrv'),
      ...texts(payers, 'thirdPartyTransportAccNo', 'pyAccntCtryCd', 'dtAccntCtryCd'),
    };
  }

  private contents() {
    const { fields } = this;
    const shown = (name: 'selectedItem' | 'selectedItemAddDesc' | 'summarizeShipmentContent' | 'shipmentReference') =>
      fields[name]().hidden() ? '' : fields[name]().value().trim();
    const purpose = fields.selectedPurpose().hidden() ? null : fields.selectedPurpose().value();
    return {
      selectedPackageType: this.entries.isPackage() ? 'package' : 'document',
      shipmentReference: shown('shipmentReference'),
      itemDescription: shown('selectedItem'),
      addItemDescription: shown('selectedItemAddDesc'),
      summShipContent: shown('summarizeShipmentContent'),
      shipmentPurpose: purpose?.label ?? '',
      shipmentPurposeExportType: purpose?.exportType ?? '',
      shipmentPurposeReaForTrDsc: purpose?.reaForTrDsc ?? '',
      shipmentPurposeTrdTranscType: purpose?.tradingTransactionType ?? '',
      shipmentPurposeForPrint: purpose?.purposeForPrint ?? '',
      shipmentPurposeInvoiceType: purpose?.invoiceType ?? '',
    } satisfies Part;
  }

  private payers(): Part {
    const { payment } = this;
    const payers = payment.selections() ?? NO_PAYERS;
    return {
      transportationChargesAccForPayment: transportAccount(payers),
      dutiesTaxes: dutiesPayer(payers),
      termsOfTrade: payers.optionSelected,
      ...texts(payers, 'termsOfTradeCd', 'thirdPartyAccNo', 'pyAccountType', 'dtAccountType'),
      ...flags(payers, 'isTransportationSrv', 'isReceiverPaySrv'),
      ...this.user.shipperAccount(),
      paymentOthersList: payment.paymentOthersList(),
      paymentOthersCategoryList: payment.paymentOthersCategoryList(),
      isPaymentBlockCountry: payment.isPaymentBlockCountry(),
      shipFromBlockCountriesList: payment.shipFromBlockCountriesList(),
    };
  }
}

function parties(origin: Party, destination: Party) {
  return {
    originAddress: origin.address,
    isAddAddressOrigin: origin.isAddAddress,
    isAddIDOrigin: origin.isAddID,
    isAddTypeOrigin: origin.isAddType,
    isDefaultOrigin: origin.isDefault,
    originMandatoryVatTaxDocType: origin.mandatoryVatTaxDocType,
    originMandatoryUSCITax: origin.mandatoryUSCITax,
    originMandatoryCRNTax: origin.mandatoryCRNTax,
    originbrevantAlertData: origin.brevantAlertData,
    vatTaxIDChecked: origin.vatTaxIDChecked,

    destinationAddress: destination.address,
    isAddAddressDestination: destination.isAddAddress,
    isAddIDDestination: destination.isAddID,
    isAddTypeDestination: destination.isAddType,
    isDefaultDestination: destination.isDefault,
    destinationMandatoryVatTaxDocType: destination.mandatoryVatTaxDocType,
    destinationMandatoryUSCITax: destination.mandatoryUSCITax,
    destinationMandatoryCRNTax: destination.mandatoryCRNTax,
    destinationBrevantAlertData: destination.brevantAlertData,
    indemnityLetterPrinting: destination.indemnityLetterPrinting,
  } satisfies Part;
}

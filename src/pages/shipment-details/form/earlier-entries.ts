import { toIndicator } from '@app/core/records/indicator';
import { QuotesPageData } from '@app/core/records/quotes-page-data';
import { RatesData } from '@app/core/records/rates';
import { isDomestic } from '@app/shared/places/dutiable-rule';
import { texts } from '@app/shared/shipment/fields';
import { Party, partyAt, Side } from './party';
import { Entries } from './shipment-entries';

// The entries of the first step, read back from a quote or from the record of the later steps.

export function placeOfQuote(quote: QuotesPageData, side: Side): Party {
  const place = partyAt({
    ctryCd: quote[`${side}CtryCd`],
    ctryNm: quote[`${side}CtryNm`],
    ctyNm: quote[`${side}City`],
    postCd: quote[`${side}Zip`],
    sbNm: quote[`${side}SbNm`],
    ctryDivNm: quote[`${side}DivNm`],
    ctryDivCd: quote[`${side}DivCd`],
    showState: quote[`${side}IsState`],
  });
  return { ...place, lacks: 'person' };
}

export function senderOf(shipment: RatesData): Party {
  const { vatTaxIDChecked } = shipment;
  return {
    ...savedParty(shipment, 'origin'),
    vatTaxIDChecked: typeof vatTaxIDChecked === 'string' ? vatTaxIDChecked : '',
    brevantAlertData: shipment.brevantAlertDataFrom,
    shipFromBlockCountriesList: shipment.shipFromBlockCountriesList,
  };
}

export function receiverOf(shipment: RatesData): Party {
  return {
    ...savedParty(shipment, 'destination'),
    brevantAlertData: shipment.brevantAlertDataTo,
    indemnityLetterPrinting: toIndicator(shipment.indemnityLetterPrinting),
  };
}

function savedParty(shipment: RatesData, side: Side): Party {
  const suffix = side === 'origin' ? 'Origin' : 'Destination';
  const address = side === 'origin' ? shipment.fromLocObj : shipment.toLocObj;
  // A stored shipment has "N" for no id, and tells of a home only in the address itself.
  const id = shipment[`isAddID${suffix}`];
  return {
    ...partyAt(address),
    isAddAddress: shipment[`isAddAddress${suffix}`] === 'Y',
    isAddID: id && id !== 'N' ? id : '',
    isAddType: toIndicator([shipment[`isAddType${suffix}`], address.addType].includes('Y')),
    isDefault: toIndicator(shipment[`isDefault${suffix}`]),
    mandatoryVatTaxDocType: toIndicator(shipment[`${side}MandatoryVatTaxDocType`]),
    mandatoryUSCITax: toIndicator(shipment[`${side}MandatoryUSCITax`]),
    mandatoryCRNTax: toIndicator(shipment[`${side}MandatoryCRNTax`]),
  };
}

/** The choices at the counter in Mexico. They are read from the lane, since a shipment that began as a quote was never asked for them. */
export function serviceOf({ fromLocObj, toLocObj }: RatesData): Pick<Entries, 'reach' | 'direction'> {
  if (isDomestic(fromLocObj, toLocObj)) return { reach: 'domestic', direction: '' };
  return { reach: 'international', direction: fromLocObj.ctryCd.toUpperCase() === 'MX' ? 'export' : 'import' };
}

export function contentsOf(shipment: RatesData): Partial<Entries> {
  const { shipmentPurpose: label } = shipment;
  const purpose = {
    exportType: shipment.reaForTrCd,
    reaForTrDsc: shipment.reaForTrDsc,
    tradingTransactionType: shipment.trdTranscType,
    purposeForPrint: shipment.purposeForPrint,
    invoiceType: shipment.invoiceCategory,
  };
  return {
    selectedPurpose: label ? { label, ...purpose } : null,
    selectedItem: shipment.documentDescription ?? '',
    selectedItemAddDesc: shipment.addDocumentDescription ?? '',
    ...texts(shipment, 'summarizeShipmentContent', 'shipmentReference'),
  };
}

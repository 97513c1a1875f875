import { RateOption } from '@app/core/records/rates';
import { DeliveryMode } from './delivery-modes';

/** What decides how a quote can go on, besides the mode that is shown. */
export interface QuoteTerms {
  /** Paying online and paying at a service point have prices in the country. */
  click: boolean;
  walk: boolean;
  /** The app creates such shipments for this kind of user. */
  createsOnline: boolean;
  createsDropOff: boolean;
  validClickAcc: boolean;
  isPaymentBlocked: boolean;
  isPickupMandatory: boolean;
  /** More pieces than a shipment for a service point's counter may have. */
  multiPieceNotSupported: boolean;
}

/** A button at the foot of the page. */
export interface NextStep {
  label: string;
  action: 'shipOnline' | 'courierPickup' | 'prepare' | 'findServicePoint' | 'call';
  /** The label key of why it can't be taken, when it can't. */
  notAvailable?: string;
}

export interface Shown {
  mode: DeliveryMode;
  products: readonly RateOption[];
  selected?: RateOption;
}

const isOf = ({ shipmentCategory }: RateOption, flow: string) => ['all', flow].includes(shipmentCategory?.toLowerCase() ?? '');
export const isPayableOnline = (product: RateOption): boolean => isOf(product, 'clickflow');
export const isPayableAtCounter = (product: RateOption): boolean => isOf(product, 'walkflow');

/** How the drop-off products can be paid; each way is explained above the buttons. */
export function dropOffPayments(products: readonly RateOption[], terms: QuoteTerms): { atCounter: boolean; online: boolean } {
  return {
    atCounter: terms.walk && products.some(isPayableAtCounter),
    online: !terms.isPaymentBlocked && terms.validClickAcc && terms.click && products.some(isPayableOnline),
  };
}

/** The buttons, from top to bottom. */
export function nextSteps(shown: Shown, terms: QuoteTerms): NextStep[] {
  switch (shown.mode) {
    case 'shipOnline':
      return [step('common_createShipment', 'shipOnline', terms.createsOnline, 'create_shipment_notavailable')];
    case 'counter':
      return [
        { label: 'rates_findAServicePoint', action: 'findServicePoint' },
        step('clickflow_prepare_shipment', 'prepare', canPrepare(terms), 'prepare_shipment_notavailable'),
      ];
    case 'dropOff':
      return dropOffSteps(shown, terms);
    case 'pickup':
      return [step('clickflow_online', 'courierPickup', terms.createsOnline, 'ship_online_notavailable')];
    case 'callForBooking':
      return [{ label: 'common_callForLowerCase', action: 'call' }];
  }
}

function dropOffSteps({ products, selected }: Shown, terms: QuoteTerms): NextStep[] {
  const { click, walk } = terms;
  const [someOnline, someAtCounter] = [products.some(isPayableOnline), products.some(isPayableAtCounter)];
  const payments = dropOffPayments(products, terms);
  const eitherWay = payments.atCounter && payments.online;
  const onlyAtCounter = terms.isPaymentBlocked || !terms.validClickAcc || (walk && !click) || (someAtCounter && !someOnline);
  const onlyOnline = (click && !walk) || (someOnline && !someAtCounter);

  const canPayAtCounter = canPrepare(terms) && (!selected || isPayableAtCounter(selected));
  const canPayOnline = terms.createsOnline && !terms.isPickupMandatory && (!selected || isPayableOnline(selected));
  return [
    ...(eitherWay || onlyAtCounter ? [step('clickflow_service_point', 'prepare', canPayAtCounter, 'ship_at_SVP_notavailable')] : []),
    ...(eitherWay || onlyOnline ? [step('clickflow_online', 'shipOnline', canPayOnline, 'ship_online_notavailable')] : []),
  ];
}

const canPrepare = ({ createsDropOff, multiPieceNotSupported }: QuoteTerms) => createsDropOff && !multiPieceNotSupported;

function step(label: string, action: NextStep['action'], isAvailable: boolean, notAvailable: string): NextStep {
  return isAvailable ? { label, action } : { label, action, notAvailable };
}

import { LookUps } from '@app/ui/forms/look-ups';
import { FlowChoice } from './flow-choice';
import { KeptEntries } from './kept-entries';
import { PartyChecks } from './party-checks';
import { ShipmentAddresses } from './shipment-addresses';
import { ShipmentAnalytics } from './shipment-analytics';
import { ShipmentContents } from './shipment-contents';
import { ShipmentEntries } from './shipment-entries';
import { ShipmentFlow } from './shipment-flow';
import { ShipmentForm } from './shipment-form';
import { ShipmentHandOver } from './shipment-hand-over';
import { ShipmentInsurance } from './shipment-insurance';
import { ShipmentKind } from './shipment-kind';
import { ShipmentLane } from './shipment-lane';
import { ShipmentPackaging } from './shipment-packaging';
import { ShipmentPayment } from './shipment-payment';
import { ShipmentPrefill } from './shipment-prefill';
import { ShipmentUser } from './shipment-user';
import { ShipmentValues } from './shipment-values';
import { TaxNumbers } from './tax-numbers';

/** What the page provides for its sections. A class injects only those that stand before it. */
export const FORM_CLASSES = [
  LookUps,
  // what is known
  ShipmentEntries,
  ShipmentUser,
  ShipmentFlow,
  // what follows from it, and is looked up again by itself when that changes
  ShipmentLane,
  TaxNumbers,
  ShipmentContents,
  ShipmentPayment,
  ShipmentInsurance,
  ShipmentValues,
  // the rules
  ShipmentForm,
  ShipmentPackaging,
  // what happens when the user does something
  ShipmentAnalytics,
  KeptEntries,
  FlowChoice,
  PartyChecks,
  ShipmentAddresses,
  ShipmentKind,
  ShipmentPrefill,
  ShipmentHandOver,
];

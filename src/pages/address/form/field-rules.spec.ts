import { AddressSetting } from '@app/core/records/address-setting';
import { fieldRulesOf } from './field-rules';
import { Flow, FlowInputs, flowOf } from './flow';

const row = (name: string, given: Partial<AddressSetting>) =>
  ({
    name,
    visible: 'Y',
    mandatory: 'N',
    minLength: '',
    maxLength: '',
    type: '',
    shipmentCategory: 'Both',
    regExp: '',
    ...given,
  }) as AddressSetting;

const flow = (addressPage: FlowInputs['addressPage'], shipment?: Partial<Flow['shipment']>) =>
  flowOf({ addressPage, dtmData: shipment as Flow['shipment'] }, { shipmentCreationDisableVAT22: 'Y' });

const FLOWS = {
  contact: flow('Addressbook'),
  sender: flow('ShipmentCreationShipFrom', { isShipmentOnline: true }),
  receiver: flow('ShipmentCreationShipTo', { isShipmentOnline: true }),
  'sender at the counter': flow('ShipmentCreationShipFrom', { isShipmentOnline: false }),
};

describe("a country's rules for the fields of an address", () => {
  const settings = [
    row('address1', { type: 'shipper', maxLength: '30', minLength: '0' }),
    row('address1', { type: 'receiver', maxLength: '45', minLength: '3', mandatory: 'Y' }),
    row('address2', { shipmentCategory: 'clickflow' }),
    row('address3', { shipmentCategory: '' }),
    row('vat/taxId', { type: 'receiver', mandatory: 'Y' }),
    row('residentialAddress', { type: 'receiver' }),
  ];

  it.each([
    ['contact', [0, 30], 'optional', 'optional', 'hidden', false],
    ['sender', [0, 30], 'optional', 'hidden', 'hidden', true],
    ['receiver', [3, 45], 'optional', 'hidden', 'mandatory', true],
    ['sender at the counter', [0, 30], 'hidden', 'hidden', 'hidden', true],
  ] as const)('are those for the party and the way of shipping: %s', (name, [minLength, maxLength], line2, line3, vat, hasHomes) => {
    expect(fieldRulesOf(settings, FLOWS[name])).toMatchObject({
      addressLine1: { need: 'mandatory', minLength, maxLength },
      addressLine2: { need: line2 },
      addressLine3: { need: line3 },
      vatTaxID: { need: vat },
      showResidentialAddress: hasHomes,
    });
  });
});

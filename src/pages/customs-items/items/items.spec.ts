import { TestBed } from '@angular/core/testing';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { ShipmentItem } from '@app/core/records/shipment-invoice';
import { Analytics } from '@app/telemetry/analytics';
import { aDrawer } from '@app/testing/drawer';
import { syncPlaces } from '@app/testing/places';
import { Inputs } from '@app/ui/navigation/screens';
import { faults } from '../../../../carrier/faults';
import { unitsOf } from './item-line';
import { ShipmentCreationCommodityCodeDrawerPage } from './shipment-creation-commodity-code-drawer.page';
import { ShipmentCreationShipItemDrawerPage } from './shipment-creation-ship-item-drawer.page';

const PATH = 'shipment-creation-ship-item-drawer';
const MISSING = 'field_errormessage_extension';
const [CONTINUE, ADD, BIN] = ['app-button-bar button', 'form > button', 'app-entry-card button[icon=trash]'];
const INPUTS = { isUnitKG: true, currency: 'EUR', originCountryCd: 'BE', createShipmentMode: 'CLICKFLOW', isMXWalkFlow: false } as const;

const anItem = (changes: Partial<ShipmentItem> = {}): ShipmentItem => ({
  itemNo: 1,
  description: 'Books',
  qty: '2',
  units: 'Sets',
  unitsCd: 'SET',
  netWeight: '1.50',
  unitAmt: '10.00',
  originCtryNm: 'France',
  orgnCtryCd: 'FR',
  ...changes,
});

async function openItems(
  shipmentItemArr: ShipmentItem[],
  settings: Partial<GeneralSettings> = {},
  inputs: Partial<Inputs<typeof PATH>> = {},
) {
  const phone = await aDrawer(PATH, ShipmentCreationShipItemDrawerPage);
  await syncPlaces();
  phone.globals.setGeneralSettings(settings);
  const screen = await phone.open({ ...INPUTS, shipmentItemArr, ...inputs });
  return {
    ...phone,
    ...screen,
    opened: () => screen.all('app-entry-card').map((card) => !!card.querySelector('input')),
    async save() {
      await screen.press(CONTINUE);
      return (await vi.waitUntil(() => phone.results.at(0) as { shipmentItems: ShipmentItem[] })).shipmentItems;
    },
  };
}

describe('the items of an invoice', () => {
  it('hands back numbers with a point where people type commas, and the code of a country typed by hand', async () => {
    const items = await openItems([]);
    items.globals.setDecimalSeparatorType('comma');
    await items.type('walkflow_itemDesc', ' Cups ');
    await items.type('lineitem_quantity', '3,');
    await items.type('common_weightPerItem', ',5');
    await items.type('walkflow_itemValPerItem', '0,1');
    await items.type('walkflow_countryOrigin', 'germany');

    const [item] = await items.save();
    expect(item).toMatchObject({ itemNo: 1, description: 'Cups', qty: '3', netWeight: '0.50', grossWeight: '0.50', unitAmt: '0.10' });
    expect(item).toMatchObject({ totalUnitAmt: '0.30', currency: 'EUR', itemUOM: 'package_kg', units: 'Pieces', unitsCd: 'PCS' });
    expect(item).toMatchObject({ originCtryNm: 'Germany', orgnCtryCd: 'DE' });
    expect(items.input('common_weightPerItem').value).toBe('0,50');
  });

  it.each<[Partial<ShipmentItem>, string]>([
    [{ description: ' ' }, MISSING],
    [{ description: 'Books 📚' }, 'field_refusedCharacters'],
    [{ commCode: '書' }, 'field_refusedCharacters'],
    [{ qty: '0' }, 'clickflow_minError'],
    [{ netWeight: '0.00' }, 'clickflow_minError'],
    [{ unitAmt: '0.00' }, 'clickflow_minError'],
    [{ unitAmt: '9.99' }, 'field_errormessage_minDeclaredValue'],
    [{ orgnCtryCd: '' }, 'register_invalidcountry'],
  ])('opens the closed line that has %j and marks only that one', async (fault, error) => {
    const items = await openItems([anItem(), anItem(fault), anItem()], { minimumDeclaredValue: '10' });
    await items.press(CONTINUE);

    await expect.poll(items.errors).toEqual([error]);
    expect(items.opened()).toEqual([true, true, false]);
    expect(items.all('app-entry-card')[1].contains(document.activeElement)).toBe(true);
    expect(items.results).toEqual([]);
  });

  it('never keeps the code of an earlier country for a name that is none', async () => {
    const items = await openItems([anItem()]);
    await items.type('walkflow_countryOrigin', 'Germ');
    await items.press(CONTINUE);

    await expect.poll(items.errors).toEqual(['register_invalidcountry']);
    expect(items.results).toEqual([]);
  });

  it('adds a line only behind complete ones', async () => {
    const items = await openItems([anItem()]);
    await items.press(ADD);
    await expect.poll(items.opened).toEqual([false, true]);
    expect(document.activeElement).toBe(items.input('walkflow_itemDesc'));
    expect(items.errors()).toEqual([]);

    await items.press(ADD);
    await expect.poll(items.errors).toEqual(Array(5).fill(MISSING));
    expect(items.opened()).toEqual([false, true]);
  });

  it.each([
    ['3', 2, true],
    ['3', 4, false],
    ['many', 98, true],
    ['many', 99, false],
  ])('with a maximum of "%s" and %i lines, offers another: %s', async (shipmentCreationShipItemMax, length, isOffered) => {
    const items = await openItems(
      Array.from({ length }, () => anItem()),
      { shipmentCreationShipItemMax },
    );
    expect(items.all(`${ADD}:enabled`).length > 0).toBe(isOffered);
  });

  it('draws only the fields of the open line, so that 99 lines stay quick to type in', async () => {
    const items = await openItems(Array.from({ length: 99 }, () => anItem()));
    const inputs = items.all('input');
    await items.type('walkflow_itemDesc', 'Cups');
    const saved = await items.save();

    expect([saved.length, saved[0].description, inputs.length]).toEqual([99, 'Cups', 6]);
    expect(items.all('input').every((input, index) => input === inputs[index])).toBe(true);
  });

  it('numbers the lines anew after a removal, in the currency of the invoice', async () => {
    const items = await openItems(
      ['Books', 'Cups', 'Toys'].map((description, index) => anItem({ description, itemNo: index + 1, currency: 'USD' })),
    );
    items.all(BIN)[1].click();
    await expect.poll(items.opened).toEqual([false, true]);

    expect(await items.save()).toMatchObject([
      { itemNo: 1, description: 'Books', currency: 'EUR', unitsCd: 'SET' },
      { itemNo: 2, description: 'Toys' },
    ]);
  });

  it('closes with an empty list when the only line is removed', async () => {
    const items = await openItems([anItem()]);
    await items.press(BIN);
    expect(items.results).toEqual([{ shipmentItems: [] }]);
  });

  it('asks once before changes are lost, and not at all when there are none', async () => {
    const items = await openItems([anItem()]);
    await items.press('header button');
    await expect.poll(() => items.results).toEqual([undefined]);
    expect(items.confirmLeaving).not.toHaveBeenCalled();

    await items.type('lineitem_quantity', '3');
    await Promise.all([items.pressBack(), items.pressBack()]);
    expect([items.confirmLeaving.mock.calls, items.results]).toEqual([[['walkflow_sureLeaveNoSave', 'ui_leaveDesc']], [undefined]]);
  });

  it('takes unit and commodity code from their drawers at a counter in Mexico', async () => {
    const items = await openItems([anItem()], {}, { isMXWalkFlow: true, originCountryCd: 'MX', createShipmentMode: 'WALKFLOW' });
    const actions = vi.spyOn(TestBed.inject(Analytics), 'trackAction');
    items.drawer.mockResolvedValueOnce('4901.99').mockResolvedValueOnce({ unitCode: 'BOX', unitName: 'Boxes', uomForPrint: 'BX' });
    await items.press('[appChooser]', 'common_tapToSelect');
    await items.press('[appChooser]', 'Sets');
    await items.press('button[icon=info]');

    expect(await items.save()).toMatchObject([{ commCode: '4901.99', units: 'Boxes', unitsCd: 'BOX', uomForPrint: 'BX' }]);
    expect(actions).toHaveBeenCalledWith('Click Commodity Code', expect.objectContaining({ 'vomo.create.shipment.mode': 'WALKFLOW' }));
  });

  it('offers to try again when the units did not come', async () => {
    const { carrier, open } = await aDrawer(PATH, ShipmentCreationShipItemDrawerPage, { faults: { 'shipments/uomList': 'error' } });
    const items = await open({ ...INPUTS, shipmentItemArr: [anItem()] });
    expect(items.all(`${CONTINUE}:enabled, app-entry-card`)).toEqual([]);

    faults(carrier.state).clear();
    await items.press('app-pending button');
    await expect.poll(() => items.input('walkflow_itemDesc').value).toBe('Books');
  });

  it('offers only the units that are active', () => {
    const unit = { desc: '', uomForPrint: '', isDefault: 'N' } as const;
    expect(
      unitsOf([
        { ...unit, code: 'L', active: 'N' },
        { ...unit, code: 'M', active: 'Y' },
      ]),
    ).toMatchObject([{ unitCode: 'M' }]);
  });
});

describe('the commodity codes', () => {
  it('are found by description or code, and not filtered by an emoji', async () => {
    const { open, results } = await aDrawer('shipment-creation-commodity-code-drawer', ShipmentCreationCommodityCodeDrawerPage);
    const codes = await open({ countryCd: 'MX', commodityCode: '4901.99' });
    const whole = codes.texts('[appRow] .heading');
    expect(codes.texts('[aria-current] .heading')).toEqual(['Books']);

    for (const [text, found] of [
      ['📚', whole],
      ['zebra', []],
      ['t-SHIRT', ['Cotton T-shirts']],
      [' 9503 ', ['Toys']],
    ] as const) {
      Object.assign(codes.all('input')[0], { value: text }).dispatchEvent(new Event('input'));
      await expect.poll(() => codes.texts('[appRow] .heading')).toEqual(found);
    }
    await codes.press('[appRow]');
    expect(results).toEqual(['9503.00']);
  });

  it('can be chosen without a description', async () => {
    const options = { operations: { 'shipments/shipmentCommoditySettings': () => [{ code: 950300 }] } };
    const { open, results } = await aDrawer('shipment-creation-commodity-code-drawer', ShipmentCreationCommodityCodeDrawerPage, options);
    const codes = await open({ countryCd: 'MX', commodityCode: '' });
    await codes.press('[appRow]');
    expect(results).toEqual(['950300']);
  });
});

/*
 * Tests the shipment screens on top of a simulated carrier: a filter that outlasts searches, the
 * empty state, the recording of searches and the button that starts a new shipment. Most tests
 * begin with ann(), which configures the test module and fills the phone through the sync, so it
 * has to run before anything is created or injected. Lists and searches work asynchronously, so
 * the tests poll the screen or the records instead of counting on a fixed delay.
 */
import { Type } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { failOnce } from '../../../carrier/faults';
import { addInbound } from '../../../carrier/state/shipments';
import * as AnalyticsConstants from '@app/core/constants/analytics-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { Recorder } from '@app/platform/recorder';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { PlivexUtil } from '@app/shared/shipment/portal/plivex-util';
import { Database } from '@app/storage/database';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { FromMePage } from './from-me.page';
import { ShippingInvitationComponent } from './shipping-invitation.component';
import { ToMePage } from './to-me.page';

/**
 * Signs in and syncs. The argument is how many inbound shipments are added to those the carrier
 * already has.
 */
async function ann(moreInbound = 0) {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const { carrier, globals } = await annsPhone({ operations: { 'common/countrySettingsBySettingName': () => null } });
  // Has to come before the sync below, which brings the carrier's shipments to the phone.
  addInbound(carrier.state, globals.currentUser().userId ?? '', moreInbound);
  const modules = [SyncModules.FEATURES, SyncModules.EXPRESSACCOUNT, SyncModules.TOMESHIPMENTS, SyncModules.FROMMESHIPMENTS] as const;
  for (const module of modules) await TestBed.inject(DataSyncService).adhocSync(module);
  globals.setGeneralSettings({ enableAdobeAnalytics: true, shipmentCreationOverrideCFBFromMe: 'Y' });
}

const recorded = () => TestBed.inject(Recorder).entries('action');

describe('a filter', () => {
  it('stays through a search without a match, also when its shipments are on a later page', async () => {
    // Enough shipments that they don't fit on one page, so that the filter has to read on.
    await ann(200);
    const list = TestBed.createComponent(ToMePage).componentInstance['list'];
    const groups = () => list.shown().flatMap(({ category }) => category?.shipmentsCategory ?? []);
    await list.initData();
    while (list.hasMore()) await list.loadMoreElements();
    await list.filter('common_delivered');
    // The first shipment listed is not a delivered one, so searching for its number leaves the
    // chosen group empty.
    const coming = list.shipments()[0].card.number ?? '';

    await list.search(coming);
    expect(groups()).toEqual([]);
    // The chosen category is appended with a count of 0, so the user can still see it and deselect
    // it.
    expect(list.shipmentFilterStatus().at(-1)).toMatchObject({ shipmentsCount: 0, shipmentSelected: true });

    // The filter is still set. The list has to read on by itself until a delivered shipment turns
    // up.
    await list.search('');
    expect(groups()).toEqual(['common_delivered']);
  });

  it('offers the groups of all shipments right after a search was deleted', async () => {
    await ann();
    const fixture = TestBed.createComponent(ToMePage);
    const screen = fixture.nativeElement as HTMLElement;
    const field = await vi.waitUntil(() => screen.querySelector('input'));
    const groups = () => fixture.componentInstance['list'].shipmentFilterStatus();
    const all = groups();
    const type = (text: string) => {
      field.value = text;
      field.dispatchEvent(new Event('input'));
    };
    type('nobody');
    // No filter is set, so no empty category is added and the groups can go down to none.
    await vi.waitUntil(() => !groups().length);

    // Resolves as if the drawer were closed without a choice, which leaves the filter alone.
    const drawer = vi.spyOn(TestBed.inject(Overlays), 'drawer').mockResolvedValue(undefined);
    // The filter is opened straight after the text is deleted, without a pause. The component must
    // start the search itself and wait for it; otherwise the drawer would get the groups for
    // "nobody", which are none.
    type('');
    screen.querySelector<HTMLButtonElement>('app-search button[aria-pressed]')?.click();
    await vi.waitUntil(() => drawer.mock.calls.length);
    // Guards the next check, which would also pass if both lists were empty.
    expect(all).not.toEqual([]);
    expect(drawer).toHaveBeenCalledWith('shipments-filter', { shipmentsFilter: all });
  });
});

describe('an empty list', () => {
  it('says that there is nothing only once the backend has', async () => {
    TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
    // Nothing is synced here, so the list finds no shipments on the phone and has to ask the
    // backend whether that is true.
    const { carrier } = await annsPhone();
    failOnce(carrier.state, 'shipments/toMeListing', 2);
    const fixture = TestBed.createComponent(ToMePage);
    const screen = fixture.nativeElement as HTMLElement;

    const tryAgain = await vi.waitUntil(() => screen.querySelector<HTMLElement>('app-notice button'), 5000);
    // A failure must not pass for an empty list, so only the notice with its button may be there.
    expect(screen.querySelector('app-empty-state')).toBeNull();
    tryAgain.click();
    await vi.waitFor(() => expect(screen.querySelector('app-shipment-cards')).not.toBeNull());
  });
});

describe('a search', () => {
  // Each row has a title, a page, the text typed and the records expected. From-me looks for
  // tracked and created shipments, so one search can leave two records: 73500102 matches no air
  // waybill but does match a reference number.
  it.each<[string, Type<unknown>, string, string[]]>([
    ['a sender', ToMePage, 'Wiśniewska', ['FOUND']],
    ['nobody', ToMePage, 'nobody', ['NOTFOUND Invalid AWB']],
    ['an emoji', FromMePage, '📦', ['NOTFOUND Invalid AWB']],
    ['a reference number', FromMePage, '73500102', ['NOTFOUND Invalid AWB', 'FOUND']],
    ['no receiver', FromMePage, 'nobody', ['NOTFOUND Invalid AWB', 'NOTFOUND Invalid Shipment Ref. No']],
  ])('for %s is recorded when it is confirmed, and not at a pause before', async (_, page, text, outcomes) => {
    await ann();
    const screen = TestBed.createComponent(page).nativeElement as HTMLElement;
    const field = await vi.waitUntil(() => screen.querySelector('input'));
    // Any change of the text shows that the typing took effect, be it other results or an error
    // message.
    const before = screen.textContent;

    field.value = text;
    field.dispatchEvent(new Event('input'));
    await vi.waitUntil(() => screen.textContent !== before);
    // The list has already reacted by now, so a record made at the pause would be here.
    expect(recorded()).toEqual([]);
    field.dispatchEvent(new KeyboardEvent('keyup', { key: 'Enter' }));

    const { CTX_DATA_SEARCH_RESULT, CTX_DATA_ERROR_MSG } = AnalyticsConstants;
    // A record without an error joins to "FOUND " with a space at the end, which trim() removes.
    const told = () => recorded().map(({ context }) => [context[CTX_DATA_SEARCH_RESULT], context[CTX_DATA_ERROR_MSG]].join(' ').trim());
    await expect.poll(told).toEqual(outcomes);
  });
});

describe('the invitation to ship', () => {
  // Presses the button with the consent already decided and returns the navigations that followed,
  // none if it was refused.
  async function createShipment(hasConsented: boolean) {
    const consent = vi.spyOn(TestBed.inject(ConsentUtils), 'validateAndTriggerUserConsent').mockResolvedValue(hasConsented);
    vi.spyOn(TestBed.inject(PlivexUtil), 'getSCEnabledInPlivexStatus').mockResolvedValue(false);
    // Runs the work directly, without the alert service around it.
    vi.spyOn(TestBed.inject(AlertUtil), 'while').mockImplementation((work) => work());
    const forward = vi.spyOn(TestBed.inject(Navigator), 'forward').mockResolvedValue(true);
    const fixture = TestBed.createComponent(ShippingInvitationComponent);
    const buttons = () => [...(fixture.nativeElement as HTMLElement).querySelectorAll('button')];
    (await vi.waitUntil(() => buttons().find(({ textContent }) => textContent.includes('common_createShipment')))).click();
    // The consent is asked before the navigation, so the opening must have ended as well before
    // the calls are read.
    await vi.waitUntil(() => consent.mock.calls.length && !fixture.componentInstance['opening'].running());
    return forward.mock.calls;
  }
  const BOTH_WAYS = [['/shipment-creation', { shipmentDropOff: true, shipmentOnline: true }]];

  it('lets an account holder drop off too', async () => {
    await ann();
    expect(await createShipment(true)).toEqual(BOTH_WAYS);
    expect(recorded().map(({ name }) => name)).toEqual([AnalyticsConstants.ACTION_HOMEPAGE_CREATE_SHIPMENT]);
  });

  it("offers everything when the country's features can't be read", async () => {
    await ann();
    // Makes reading the features fail. It comes after ann(), whose sync still needs the table.
    await TestBed.inject(Database).run('DROP TABLE FEATURES');
    expect(await createShipment(true)).toEqual(BOTH_WAYS);
  });

  it('records no shipment when the consent is refused', async () => {
    await ann();
    // Neither a navigation nor a record may follow a refusal.
    expect(await createShipment(false)).toEqual([]);
    expect(recorded()).toEqual([]);
  });
});

/*
 * Tests the notification centre through its rendered page, with a carrier whose operations and
 * faults a test can set. The cases cover the segment at which the centre opens, the lists with
 * their counts, taps and failures, and the contents of an offer. Those that need the whole centre
 * start with aCentre, which prepares a signed-in phone, puts spies on the ways out of the page and
 * returns helpers. Its open has to run before the helpers that look at the screen.
 */
import { TestBed } from '@angular/core/testing';
import { provideIonicAngular } from '@ionic/angular';
import { EVENT_LAUNCH_IFRAME_BROWSER, NOTIFICATION_REFRESH } from '@app/core/constants/channels';
import { INVORA_NOTIFICATIONS, NOTIFICATIONS, SHIPMENT_NOTIFICATIONS } from '@app/core/constants/sync-module-names';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { NotificationSettings } from '@app/core/globals/notification-settings';
import { InfoOfferEntry } from '@app/core/records/notification';
import { Shipment } from '@app/core/records/shipment';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { ShipmentListsService } from '@app/services/tracking/shipment-lists.service';
import { OutsideLinks } from '@app/shared/links/outside-links';
import { NotificationDao } from '@app/storage/dao/notification.dao';
import { ShipmentNotificationDao } from '@app/storage/dao/shipment-notification.dao';
import { aDrawer } from '@app/testing/drawer';
import { annsPhone } from '@app/testing/signed-in';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Overlays } from '@app/ui/navigation/overlays';
import { CarrierOptions } from '../../../../carrier/carrier';
import { failOnce } from '../../../../carrier/faults';
import { NotificationCenterPage } from './notification-center.page';
import { NotificationDetailsPage } from './notification-details.page';
import { firstView } from './segments';

/**
 * Passes 'Y' for each kind of notification unless a case overrides it. The overrides are spread
 * last, so { notifyFromMeShipmentCountryLvl: 'N' } passes 'N' for that one and 'Y' for the other
 * four.
 */
function switchOn(globals: Globals, but: Partial<NotificationSettings> = {}): void {
  globals.setGeneralSettings({ isToMeShipmentEnable: true, isFromMeShipmentEnable: true });
  globals.setNotificationSettings({
    notifyInfoCountryLvl: 'Y',
    notifyPromotionCountryLvl: 'Y',
    notifyInvoraCountryLvl: 'Y',
    notifyToMeShipmentCountryLvl: 'Y',
    notifyFromMeShipmentCountryLvl: 'Y',
    ...but,
  });
}

async function aCentre(options?: CarrierOptions) {
  TestBed.configureTestingModule({ providers: [provideIonicAngular()] });
  const phone = await annsPhone(options);
  switchOn(phone.globals);
  // Only runs the work it is given, so no test depends on what the alert service shows meanwhile.
  vi.spyOn(TestBed.inject(AlertUtil), 'while').mockImplementation((work) => work());
  // Assigned in open. Before that, all and the helpers built on it have no element to search.
  let screen: HTMLElement;
  const all = (selector: string) => [...screen.querySelectorAll<HTMLElement>(selector)];
  // Matches a part of the text and takes the first hit, so an empty text finds the first element
  // of the selector.
  const find = (selector: string, text: string) => all(selector).find(({ textContent }) => textContent.includes(text));

  return {
    ...phone,
    all,
    events: TestBed.inject(Events),
    forward: vi.spyOn(TestBed.inject(Navigator), 'forward').mockResolvedValue(true),
    page: vi.spyOn(TestBed.inject(Overlays), 'page').mockResolvedValue(undefined),
    // Fetches the three sets one after the other, for tests that need the notices stored before
    // the page opens.
    sync: async () => {
      for (const set of [NOTIFICATIONS, SHIPMENT_NOTIFICATIONS, INVORA_NOTIFICATIONS] as const)
        await TestBed.inject(DataSyncService).adhocSync(set);
    },
    open: async () => {
      const fixture = TestBed.createComponent(NotificationCenterPage);
      screen = fixture.nativeElement as HTMLElement;
      await fixture.whenStable();
    },
    // Waits for the element first, since rows appear only after their list has been read.
    tap: async (selector: string, text = '') => (await vi.waitUntil(() => find(selector, text))).click(),
    // Gives the count as text, so tests compare it with '2' and not 2. It is undefined if the
    // segment or its count isn't there.
    bubble: (label: string) => find('app-segment label', label)?.querySelector('app-count')?.textContent,
  };
}

describe('the segment at which the centre opens', () => {
  const NO_SHIPMENTS = { notifyToMeShipmentCountryLvl: 'N', notifyFromMeShipmentCountryLvl: 'N' };
  const NO_NEWS = { notifyInfoCountryLvl: 'N', notifyInvoraCountryLvl: 'N' };

  // Each row holds the expected segment, the push type, the switches that differ from 'Y' and the
  // bare metal setting. Without a push, the second row has both shipment directions off and gets
  // invora. The third has bare metal on and gets offers, although its shipment switches are on,
  // and the fourth has nothing left and gets undefined. The last row shows that a push of type VYD
  // leads to the announcements even when their switch is off.
  it.each([
    ['shipments', undefined, { notifyToMeShipmentCountryLvl: 'N' }, 'N'],
    ['invora', undefined, NO_SHIPMENTS, 'N'],
    ['offers', undefined, NO_NEWS, 'Y'],
    [undefined, undefined, { ...NO_NEWS, notifyPromotionCountryLvl: 'N' }, 'Y'],
    ['announcements', 'INFO', {}, 'N'],
    ['shipments', 'PROMO', { ...NO_SHIPMENTS, notifyPromotionCountryLvl: 'N' }, 'N'],
    ['announcements', 'VYD', NO_NEWS, 'Y'],
  ])('is %s after the push %s, with %o and bare metal %s', async (view, pushType, switches, bareMetalSettings) => {
    const { globals } = await annsPhone();
    switchOn(globals, switches);
    globals.setGeneralSettings({ bareMetalSettings });
    expect(firstView(globals, pushType)).toBe(view);
  });

  it('follows each push message once', async () => {
    const { all, events, globals, open } = await aCentre();
    const selected = () => all('app-segment .on')[0].textContent;
    globals.tempData.pushType.set('PROMO');
    await open();
    expect(selected()).toContain('common_offers');

    // No new push type is set before this refresh. If the centre still remembered 'PROMO', it
    // would stay at the offers instead of going to the shipments.
    events.publish(NOTIFICATION_REFRESH);
    await vi.waitFor(() => expect(selected()).toContain('notifycenter_shipments'));
  });
});

describe('a list of notices', () => {
  // There is no sync beforehand, so the two announcements have to arrive while the page is open.
  // Unread rows and bubble go from 2 to 1 when one is opened, and the bubble ends at '0' with an
  // empty list.
  it('fills as soon as some have come, and counts down as they are read and deleted', async () => {
    const { all, bubble, open, page, tap } = await aCentre();
    await open();
    await tap('app-segment label', 'common_info');
    await vi.waitFor(() => expect([all('.unread').length, bubble('common_info')]).toEqual([2, '2']));

    await tap('[appRow]', 'Most service points are now open until 20:00.');
    await vi.waitFor(() => expect([all('.unread').length, bubble('common_info')]).toEqual([1, '1']));
    expect(page).toHaveBeenCalledWith('announcement-detail', { announcementItem: expect.objectContaining({ id: 'opening-hours-BE' }) });

    // The helper returns an array of its own, so rows that vanish during the loop don't disturb
    // it.
    for (const bin of all('app-swipe > button')) bin.click();
    await vi.waitFor(() => expect([all('app-empty-state').length, bubble('common_info')]).toEqual([1, '0']));
  });

  it('keeps a notice unread and closed when its mark could not be set', async () => {
    const { all, open, page, sync, tap } = await aCentre();
    const mark = vi.spyOn(TestBed.inject(NotificationDao), 'markAsRead').mockRejectedValue(new Error('full'));
    await sync();
    await open();
    await tap('app-segment label', 'common_offers');
    await tap('[appRow]', '10% off');
    // Waits until the mark has been tried and has failed. Without this the checks below could pass
    // before the tap had any effect.
    await vi.waitFor(() => expect(mark.mock.settledResults).toMatchObject([{ type: 'rejected' }]));
    // Both offers are still unread, and no detail page was asked for.
    expect([all('.unread').length, page.mock.calls]).toEqual([2, []]);
  });

  it('is empty when all its notices are of a direction that is off', async () => {
    // The backend sends no shipment notices here, so the one saved below is the only one in the
    // table. Its type 'O' belongs to the direction that is switched off, and the list must be
    // empty although a row is stored.
    const { all, globals, open } = await aCentre({ operations: { 'notifications/shipmentNotifications': () => [] } });
    await TestBed.inject(ShipmentNotificationDao).saveOrUpdate([{ _id: '1', shipmentType: 'O', content: 'Picked up' }]);
    switchOn(globals, { notifyFromMeShipmentCountryLvl: 'N' });
    await open();
    await vi.waitFor(() => expect(all('app-empty-state')[0].textContent).toContain('common_shipmentAlert'));
  });

  it('leads from a shipment to its delivery site, else to its tracking if it is still listed', async () => {
    const { all, events, forward, open, tap } = await aCentre();
    const site = vi.fn();
    events.subscribe(EVENT_LAUNCH_IFRAME_BROWSER, site);
    // Only the shipment 1000000002 is still listed. The third notice names another number and
    // therefore has nowhere to lead.
    vi.spyOn(TestBed.inject(ShipmentListsService), 'getMyShipmentsDetailOffLine').mockImplementation(async (airWayBill) =>
      airWayBill === '1000000002' ? ({ airWayBill } as Shipment) : undefined,
    );
    const notices = [
      { _id: '1', shipmentType: 'I', awbNumber: '1000000002', content: 'Coming', mngDlvryURL: 'https://delivery.trevik.example/1' },
      { _id: '2', shipmentType: 'O', awbNumber: '1000000002', content: 'Sent' },
      { _id: '3', shipmentType: 'O', awbNumber: '1000000003', content: 'Gone' },
    ] as const;
    await TestBed.inject(ShipmentNotificationDao).saveOrUpdate(notices);
    await open();

    for (const [index, { content }] of notices.entries()) {
      // The tap is part of the wait and is repeated until the count is right: 2, 1 and 0 unread
      // after the first, second and third notice.
      await vi.waitFor(async () => {
        await tap('[appRow]', content);
        expect(all('.unread')).toHaveLength(2 - index);
      });
    }
    expect(site).toHaveBeenCalledWith('https://delivery.trevik.example/1');
    // The second notice causes this call, with 'N' because it is of type 'O'. As it must also be
    // the last call, it proves that the third notice opened nothing.
    expect(forward).toHaveBeenLastCalledWith('/tracking-details', { airWayBill: '1000000002', isShipmentToMe: 'N' });
  });

  // A failed request must show a notice with a button and no empty state, because nobody knows yet
  // whether there are notices. The button asks again, and then the rows come. The waits get 5000
  // ms, as the default of vi.waitFor is 1000.
  it('says that there are none only once the backend has', async () => {
    const { all, carrier, open, tap } = await aCentre();
    failOnce(carrier.state, 'notifications/shipmentNotifications', 2);
    await open();
    await vi.waitFor(() => expect(all('app-notice button')).toHaveLength(1), 5000);
    expect(all('app-empty-state')).toHaveLength(0);
    await tap('app-notice button');
    await vi.waitFor(() => expect(all('[appRow]')).not.toHaveLength(0), 5000);
  });

  it('asks for the sign-in of the billing portal when that refuses the user, and keeps the invoice for then', async () => {
    const { forward, globals, open, sync, tap } = await aCentre({ faults: { 'registration/invoraLoginURL': 'declined' } });
    await sync();
    await open();
    await tap('app-segment label', 'common_invora');
    await tap('[appRow]', 'INV202612');
    await vi.waitFor(() => expect(forward).toHaveBeenCalledWith('/invora-login'));
    // The address has to survive the detour through the login page, because PortalWindow reads it
    // from tempData when the portal opens.
    expect(globals.tempData.invoraURL()).toContain('/INV202612');
  });
});

describe('an offer in full', () => {
  it('keeps its lines, drops its scripts and opens its links in the browser', async () => {
    const { open } = await aDrawer('notification-details', NotificationDetailsPage);
    const browse = vi.spyOn(TestBed.inject(OutsideLinks), 'open').mockResolvedValue();
    const contents = 'One\nTwo\n<a href="https://trevik.example/terms" onclick="steal()">Terms</a><script>steal()</script>';
    const item: InfoOfferEntry = { id: '1', notifyType: 'P', notificationDetails: [], title: 'Cheaper', contents };
    const { all, press } = await open({ item });

    // The counts stand in the order of the selectors: two line breaks for the two newlines, no
    // script or onclick attribute, and no button bar.
    expect(['br', 'script, [onclick]', 'app-button-bar'].map((selector) => all(selector).length)).toEqual([2, 0, 0]);
    await press('a', 'Terms');
    expect(browse).toHaveBeenCalledWith('https://trevik.example/terms');
  });
});

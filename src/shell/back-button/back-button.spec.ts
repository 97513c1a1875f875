import { TestBed } from '@angular/core/testing';
import { MenuController } from '@ionic/angular';
import { Channel } from '@app/core/channel-values/channel-values';
import * as Channels from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { BrowserHistory } from '@app/platform/browser-history';
import { DeletionProof } from '@app/services/account/deletion-proof';
import { DataSyncService } from '@app/services/sync/data-sync.service';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { ScreenPath } from '@app/ui/navigation/screens';
import { BackButton } from './back-button';

const HOME = '/side-menu/dashboard/home-page-new';

interface Situation {
  page?: string;
  /** No page lies below it. */
  root?: boolean;
  above?: ScreenPath;
  kind?: 'drawer' | 'popover';
  /** The user has proved the own address to delete the account. */
  deleting?: boolean;
  /** The same press has closed the scanner. */
  scanned?: boolean;
  menu?: boolean;
  waiting?: boolean;
  /** A screen that decides itself. */
  own?: ScreenPath;
}

/** A page with another one below it. `happened` lists what the presses have done. */
function phone({
  page = '/tracking',
  root = page.startsWith('/side-menu/'),
  above,
  kind = 'drawer',
  deleting = false,
  scanned = false,
  menu = false,
  waiting = false,
  own,
}: Situation = {}) {
  const device = new TestDevice();
  const happened: string[] = [];
  const happen = async (what: string) => void happened.push(what);
  TestBed.configureTestingModule({
    providers: [
      provideTestDevice(device),
      {
        provide: AlertUtil,
        useValue: {
          alertShown: () => false,
          loadingShown: () => waiting,
          showAlertToast: (text: string) => (happened.push(text), new Promise(() => undefined)), // still comes up
        },
      },
      { provide: BrowserHistory, useValue: { letGo: () => undefined } },
      { provide: DataSyncService, useValue: { adhocSync: async () => undefined } },
      { provide: MenuController, useValue: { isOpen: async () => menu, close: () => happen('menu closed') } },
      { provide: Navigator, useValue: { address: page, back: () => happen('back'), root: happen } },
      { provide: Overlays, useValue: { top: () => above && { path: above, kind }, close: (path: string) => happen(`${path} closed`) } },
    ],
  });
  const globals = TestBed.inject(Globals);
  globals.isBarcodeCancelled.set(scanned);
  if (deleting) TestBed.inject(DeletionProof).hold({ access_token: 'a' });
  const events = TestBed.inject(Events);
  const channels = Object.entries(Channels).filter(([name]) => name.startsWith('EVENT_'));
  for (const [name, channel] of channels) events.subscribe(channel as Channel, () => happened.push(name));
  if (own) TestBed.runInInjectionContext(() => onBack(own, () => happen('own way back')));
  TestBed.inject(BackButton).canGoBack = () => !root;
  return { device, globals, happened };
}

describe('the back button', () => {
  it.each<[string, Situation, string[]]>([
    ['does nothing while something is under way', { waiting: true, above: 'language-drawer' }, []],
    ['closes a drawer', { above: 'language-drawer' }, ['language-drawer closed']],
    ['closes a popover before the page below', { above: 'signup-info', kind: 'popover', page: HOME }, ['signup-info closed']],
    ['leaves a drawer to its own way back', { above: 'add-address-new', own: 'add-address-new' }, ['own way back']],
    [
      'closes a drawer above such a page',
      { page: '/shipment-addon', own: 'shipment-addon', above: 'language-drawer' },
      ['language-drawer closed'],
    ],
    ['closes the menu', { page: HOME, menu: true }, ['menu closed']],
    ['goes back a page', {}, ['back']],
    ['goes back a page while the menu that led there still closes', { menu: true }, ['back']],
    ['stays at the end of a registration', { page: '/registration-complete' }, []],
    ['doesn’t skip the first sync', { page: '/sync-data', root: true }, ['login_pressAgainToast']],
    ['leaves a page to its own way back', { page: '/shipment-addon', own: 'shipment-addon' }, ['own way back']],
    ['does that also with no page below', { page: '/shipment-addon', own: 'shipment-addon', root: true }, ['own way back']],
    ['ignores the way back of a page that lies below', { page: '/contactus', own: 'shipment-addon' }, ['back']],
    ['leads from the other tabs to the first', { page: '/side-menu/dashboard/to-me' }, ['/side-menu']],
    ['forgets a deletion that was begun', { page: '/reset-password', deleting: true }, ['/side-menu']],
    ['does nothing else when it has closed the scanner', { page: HOME, scanned: true }, []],
  ])('%s', async (_, situation, expected) => {
    const { device, happened } = phone(situation);
    await device.app.pressBack();
    expect(happened).toEqual(expected);
  });

  it('closes a drawer before the page below may ask for a review', async () => {
    const { device, globals, happened } = phone({ above: 'popover-pieces-content' });
    globals.tempData.triggerInAppReview.set(true);
    await device.app.pressBack();
    expect(happened).toEqual(['popover-pieces-content closed']);
  });

  it('has Escape do the same above a page, but not while that empties a search', () => {
    const { happened } = phone({ above: 'add-address-new', own: 'add-address-new' });
    const search = Object.assign(document.body.appendChild(document.createElement('input')), { type: 'search', value: 'Ghent' });
    const press = (target: HTMLElement) => target.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
    press(search);
    expect(happened).toEqual([]);
    press(document.body);
    expect(happened).toEqual(['own way back']);
    search.remove();
  });

  it('leaves the app when it is pressed twice in time', async () => {
    vi.useFakeTimers();
    const { device, happened } = phone({ page: HOME });
    await device.app.pressBack();
    vi.advanceTimersByTime(2500);
    await device.app.pressBack();
    expect([happened, device.app.exited]).toEqual([['login_pressAgainToast', 'login_pressAgainToast'], false]);

    vi.advanceTimersByTime(1500);
    await device.app.pressBack();
    expect(device.app.exited).toBe(true);
    vi.useRealTimers();
  });
});

/*
 * Runs the navigation services against a real router and Ionic's real overlays, with small pages
 * in place of the app's. The tests navigate or open a drawer, then compare the address, the
 * hand-over or the text in the document. Steps within a test build on each other, since
 * `Navigator` and `Overlays` remember what is open from one call to the next.
 */
import { Component, DestroyRef, inject, input } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { provideRouter, Router } from '@angular/router';
import { IonApp, IonRouterOutlet, provideIonicAngular } from '@ionic/angular';
import { LoadingController } from '@ionic/angular/loading-controller';
import { Navigator } from './navigator';
import { BackHandlers } from './on-back';
import { Overlays } from './overlays';
import { PreviousUrlService } from './previous-url.service';
import { Unsaved } from './unsaved';

/**
 * Merged into `Screens` for the type check alone; at run time `Overlays` finds the drawer by the
 * route of the same path.
 */
declare module './screens' {
  interface Screens {
    'test-drawer': { inputs: { text: string }; result: string };
  }
}

@Component({ template: 'page' })
class PlainPage {}

@Component({ template: '{{ text() }}' })
class DrawerPage {
  /**
   * Filled from the drawer's `componentProps` through `useSetInputAPI`; plain assignment would
   * replace the signal with a string, and `text()` would fail.
   */
  readonly text = input<string>();
  readonly overlays = inject(Overlays);
}

@Component({ imports: [IonApp, IonRouterOutlet], template: '<ion-app><ion-router-outlet /></ion-app>' })
class Root {}

describe('navigation', () => {
  beforeEach(() => {
    // The addresses expected below need a window narrower than 992px: `Navigator` would otherwise
    // put `/side-menu/beside` before `/tracking`, which has no route here.
    TestBed.configureTestingModule({
      providers: [
        provideIonicAngular({ useSetInputAPI: true, animated: false }),
        provideRouter([
          ...['dashboard', 'side-menu'].map((path) => ({ path, pathMatch: 'full' as const, redirectTo: 'side-menu/dashboard' })),
          { path: 'side-menu/dashboard', component: PlainPage },
          { path: 'tracking', component: PlainPage },
          ...['legal', 'login', 'contactus'].map((path) => ({ path, component: PlainPage })),
          { path: 'test-drawer', loadComponent: () => Promise.resolve(DrawerPage) },
        ]),
      ],
    });
    TestBed.createComponent(Root);
  });

  it('hands over objects as they are, also through a redirect, and forgets an old hand-over', async () => {
    const navigator = TestBed.inject(Navigator);
    const date = { newResetPage: 'expiredPassword' as const, when: new Date(), check: () => true };

    await navigator.forward('/dashboard', date);
    expect(TestBed.inject(Router).url).toBe('/side-menu/dashboard');
    expect(navigator.handOver('dashboard')).toBe(date);

    // Without a hand-over, `forward` deletes just the entry for `tracking`, and `backTo` deletes
    // nothing. `root` below does delete the one for `dashboard`.
    await navigator.forward('/tracking');
    await navigator.backTo('/side-menu/dashboard');
    expect(navigator.handOver('dashboard')).toBe(date);

    await navigator.root('/side-menu/dashboard');
    expect(navigator.handOver('dashboard')).toBeUndefined();
  });

  // The last column is the address after the user agrees; undefined means that `/legal` stays open
  // below, so nothing is asked. The sign-in row gets its question from `leaveUnsaved`, which goes
  // home before `/login` opens.
  it.each<[string, (navigator: Navigator) => Promise<boolean>, string | undefined]>([
    ['back', (navigator) => navigator.back(), '/tracking'],
    ['home', (navigator) => navigator.root('/side-menu/dashboard'), '/side-menu/dashboard'],
    ['a page below', (navigator) => navigator.forward('/tracking'), '/tracking'],
    ['the sign-in', (navigator) => navigator.forward('/login'), '/login'],
    ['another page above', (navigator) => navigator.forward('/contactus'), undefined],
  ])('asks before %s closes a page with entries', async (_, leave, leadsTo) => {
    const [navigator, router] = [TestBed.inject(Navigator), TestBed.inject(Router)];
    const gone = vi.fn();
    // Refuses once, then agrees: the first `leave` must stay on `/legal`, the second must get
    // through.
    const mayGo = vi.fn().mockResolvedValueOnce(false).mockResolvedValue(true);
    await navigator.root('/side-menu/dashboard');
    await navigator.forward('/tracking');
    await navigator.forward('/legal');
    TestBed.inject(Unsaved).add('legal', { hasEntries: () => true, mayGo, gone }, TestBed.inject(DestroyRef));

    await leave(navigator);
    expect([router.url, mayGo.mock.calls.length]).toEqual(leadsTo ? ['/legal', 1] : ['/contactus', 0]);
    if (!leadsTo) return;
    await leave(navigator);
    expect([router.url, gone.mock.calls.length]).toEqual([leadsTo, 1]);
  });

  it('asks as well before it closes a page that the router opened with a second try', async () => {
    const navigator = TestBed.inject(Navigator);
    const mayGo = vi.fn(async () => false);
    await navigator.root('/side-menu/dashboard');
    // Goes past `Navigator`, whose listener for `NavigationEnd` adds `/legal` to the open pages.
    // Without that, `back` would see home alone and return false without asking.
    await TestBed.inject(Router).navigateByUrl('/legal');
    TestBed.inject(Unsaved).add('legal', { hasEntries: () => true, mayGo, gone: () => undefined }, TestBed.inject(DestroyRef));

    await navigator.back();
    expect([TestBed.inject(Router).url, mayGo.mock.calls.length]).toEqual(['/legal', 1]);
  });

  it('leaves a drawer that asks first to its own way back', async () => {
    const overlays = TestBed.inject(Overlays);
    const closed = overlays.drawer('test-drawer', { text: 'TYPED' });
    // The modal must be there first: `leaveAll` tells by its element whether the drawer stayed,
    // and would report true without one.
    await vi.waitFor(() => expect(document.body.textContent).toContain('TYPED'));
    const stay = vi.fn();
    TestBed.inject(BackHandlers).add('test-drawer', stay, TestBed.inject(DestroyRef));
    expect([await overlays.leaveAll(), stay.mock.calls.length]).toEqual([false, 1]);

    // Returns the promise of `close`, which `leaveAll` awaits, so the element is gone when it
    // looks.
    stay.mockImplementation(() => overlays.close('test-drawer'));
    expect(await overlays.leaveAll()).toBe(true);
    await closed;
  });

  it('knows the page before the current one once it has seen two', async () => {
    // Injected before the first navigation, because it counts from its own construction: created
    // later, it would take `/dashboard` for the first page.
    const urls = TestBed.inject(PreviousUrlService);
    const navigator = TestBed.inject(Navigator);

    await navigator.root('/tracking');
    expect(urls.getPreviousUrl()).toBeUndefined();
    await navigator.forward('/dashboard');
    expect([urls.getPreviousUrl(), urls.getCurrentUrl()]).toEqual(['/tracking', '/side-menu/dashboard']);
  });

  it('opens a drawer by its path and gives what it was closed with', async () => {
    const overlays = TestBed.inject(Overlays);

    const chosen = overlays.drawer('test-drawer', { text: 'SPRING' });
    // The first call has listed its entry already but isn't shown yet, so this one counts as a
    // second tap and ends at once.
    expect(await overlays.drawer('test-drawer', { text: 'tapped twice' })).toBeUndefined();
    await vi.waitFor(() => expect(overlays.top()?.path).toBe('test-drawer'));
    // Closing before the modal exists would merely forget the entry, and `chosen` would give
    // undefined instead of the result.
    await vi.waitFor(() => expect(document.body.textContent).toContain('SPRING'));
    await overlays.close('test-drawer', 'SPRING26');

    expect(await chosen).toBe('SPRING26');
    expect(overlays.top()).toBeUndefined();
  });

  it('the page is free again when a drawer and the loading indicator close at once', async () => {
    const overlays = TestBed.inject(Overlays);
    await TestBed.inject(Navigator).root('/tracking');
    void overlays.drawer('test-drawer', { text: 'WINTER' });
    const loading = await TestBed.inject(LoadingController).create({ animated: false });
    await loading.present();
    const page = document.querySelector('ion-router-outlet');
    // Makes sure that the page really was hidden; otherwise the last check could pass without
    // anything having been freed.
    await vi.waitFor(() => expect([document.body.textContent.includes('WINTER'), page?.ariaHidden]).toEqual([true, 'true']));

    await Promise.all([overlays.closeAll(), loading.dismiss()]);

    // Waits, since `freePage` runs in a timeout after the dismiss events and does nothing while a
    // layer is still in the document.
    await vi.waitFor(() => expect([page?.ariaHidden ?? null, document.body.className]).toEqual([null, '']));
  });

  it('a drawer that is closed before it has come does not come any more, and can be opened anew', async () => {
    const overlays = TestBed.inject(Overlays);
    const answers = [overlays.drawer('test-drawer', { text: 'too late' })];
    // No modal exists yet, so the entry is just dropped from the list. That lets the next call
    // through, and the first one removes its modal when it finds its entry gone.
    await overlays.closeAll();
    answers.push(overlays.drawer('test-drawer', { text: 'AUTUMN' }));

    expect(await answers[0]).toBeUndefined();
    await vi.waitFor(() => expect(document.body.textContent).toContain('AUTUMN'));
    expect(document.body.textContent).not.toContain('too late');
    await overlays.closeAll();
    expect(overlays.top()).toBeUndefined();
  });
});

import { inject, Injectable } from '@angular/core';
import { NavigationEnd, Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { EVENT_LOGOUT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Inputs, ScreenPath } from './screens';
import { Unsaved, UnsavedPage } from './unsaved';

/** An address in the app. A screen inside another is named from the outermost: "/side-menu/dashboard". */
export type Address = `${'' | '/side-menu' | '/side-menu/dashboard'}/${ScreenPath}`;

type Last<A extends string> = A extends `${string}/${infer Rest}` ? Last<Rest> : A;
type InputsOf<A extends Address> = Inputs<Last<A> & ScreenPath>;

/** Where the menu is always open, and the other pages stand beside it. The split pane in the side menu's page decides by the same width. */
const WIDE = '(min-width: 992px)';
const BESIDE_MENU = '/side-menu/beside';
/** The steps of the start have no menu yet. */
const WITHOUT_MENU: readonly Address[] = ['/splash', '/terms-and-condition', '/sync-data', '/server-maintenance', '/dashboard'];
/** Where a guest becomes somebody else, for whom the app begins anew. */
const SIGN_IN: readonly Address[] = ['/login', '/signup-info'];

/**
 * Opens pages by address and keeps, in memory, what one page hands the next. A page reads its hand-over whenever it is
 * entered: it is still there when the user comes back to the page, and gone after a reload or a sign-out.
 *
 * Before a page closes whose entries would go with it, the user is asked. Only what the app does by itself closes it without a
 * question: `replace`, and `root` to anywhere but home.
 */
@Injectable({ providedIn: 'root' })
export class Navigator {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly unsaved = inject(Unsaved);
  private readonly handOvers = new Map<string, unknown>();
  private opened: readonly string[] = [];

  constructor() {
    inject(Events).subscribe(EVENT_LOGOUT, () => this.handOvers.clear());
    this.router.events.subscribe((event) => event instanceof NavigationEnd && this.note(event.urlAfterRedirects));
  }

  async forward<A extends Address>(address: A, handOver?: InputsOf<A>): Promise<boolean> {
    if (SIGN_IN.includes(address) && !(await this.leaveUnsaved())) return false;
    const place = placeOf(address);
    const staying = this.upTo(place);
    if (!(await this.mayClose(staying))) return false;
    this.keep(address, handOver);
    return this.go(staying, this.nav.navigateForward(place));
  }

  /** Opens a page in place of the one that is shown. */
  replace<A extends Address>(address: A, handOver?: InputsOf<A>): Promise<boolean> {
    const place = placeOf(address);
    this.keep(address, handOver);
    return this.go(this.upTo(place, this.open.slice(0, -1)), this.nav.navigateForward(place, { replaceUrl: true }));
  }

  /** Goes back to a page that lies below; it gets a new hand-over only when one is given. */
  async backTo<A extends Address>(address: A, handOver?: InputsOf<A>): Promise<boolean> {
    const place = placeOf(address);
    const staying = this.open.includes(place) ? this.upTo(place) : [place];
    if (!(await this.mayClose(staying))) return false;
    if (handOver !== undefined) this.keep(address, handOver);
    return this.go(staying, this.nav.navigateBack(place));
  }

  /** Opens a page with nothing below it. */
  async root<A extends Address>(address: A, handOver?: InputsOf<A>): Promise<boolean> {
    const place = placeOf(address);
    if (isHome(place) && !(await this.mayClose([]))) return false;
    this.keep(address, handOver);
    return this.go([place], this.nav.navigateRoot(place, { animated: false }));
  }

  /** One page back; false when there is none. */
  async back(): Promise<boolean> {
    const staying = this.open.slice(0, -1);
    if (!staying.length) return false;
    return !(await this.mayClose(staying)) || this.go(staying, this.nav.pop());
  }

  /** Home, if any page has entries, since none but those of the named pages outlast what comes next. False when the user keeps them. */
  async leaveUnsaved(...outlasting: ScreenPath[]): Promise<boolean> {
    const staying = this.open.filter((place) => isAmong(outlasting, place));
    return !this.unsavedWithout(staying).some((page) => page.hasEntries()) || this.root('/side-menu');
  }

  /** Home, if one of those pages is open, since what comes next can't go on with it. False when the user keeps its entries. */
  async leaveOpen(...paths: ScreenPath[]): Promise<boolean> {
    return !this.open.some((place) => isAmong(paths, place)) || this.root('/side-menu');
  }

  /** One page back, or to that address when no page lies below, as after a reload. */
  async backOr(address: Address): Promise<void> {
    if (!(await this.back())) await this.backTo(address);
  }

  /** Calls off the page that is on its way, if there is one. */
  stay(): void {
    this.router.currentNavigation()?.abort();
  }

  handOver<P extends ScreenPath>(path: P): Inputs<P> | undefined {
    return this.handOvers.get(path) as Inputs<P> | undefined;
  }

  /** The same, for what must not stay in memory: it can be read once. */
  takeHandOver<P extends ScreenPath>(path: P): Inputs<P> | undefined {
    const handOver = this.handOver(path);
    this.handOvers.delete(path);
    return handOver;
  }

  /** The address shown now, without query or fragment, and the same on every screen. */
  get address(): string {
    return this.router.url.split(/[?#]/, 1)[0].replace(BESIDE_MENU, '');
  }

  /** Another page is on its way that isn't shown yet. */
  get isMoving(): boolean {
    return !!this.router.currentNavigation();
  }

  /** The places of the open pages, from the lowest. Opening one of them again closes those above it. The first may come from an address. */
  private get open(): readonly string[] {
    return this.opened.length ? this.opened : [this.router.url.split(/[?#]/, 1)[0]];
  }

  /** The pages that are open once that one is shown. */
  private upTo(place: string, open = this.open): readonly string[] {
    if (isHome(place)) return [place];
    return open.includes(place) ? open.slice(0, open.indexOf(place) + 1) : [...open, place];
  }

  private mayClose(staying: readonly string[]): Promise<boolean> {
    return this.unsaved.mayGo(this.unsavedWithout(staying));
  }

  private async go(staying: readonly string[], navigation: Promise<boolean>): Promise<boolean> {
    const closing = this.unsavedWithout(staying);
    const isThere = await navigation;
    if (!isThere) return false;
    this.opened = staying;
    for (const page of closing) page.gone();
    return true;
  }

  /** For a page that has come without this class: its code was missing, and the user has tried again. */
  private note(place: string): void {
    if (!isHome(place) && !this.open.some((other) => pathOf(other) === pathOf(place))) this.opened = [...this.open, place];
  }

  /** The pages with entries of their own that close when only those others stay. */
  private unsavedWithout(staying: readonly string[]): UnsavedPage[] {
    return this.unsaved.among(this.open.filter((place) => !staying.includes(place)).map(pathOf));
  }

  private keep(address: Address, handOver: unknown): void {
    const path = pathOf(address);
    if (handOver === undefined) this.handOvers.delete(path);
    else this.handOvers.set(path, handOver);
  }
}

function placeOf(address: Address): string {
  const isPlain = address.startsWith('/side-menu') || WITHOUT_MENU.includes(address) || !matchMedia(WIDE).matches;
  return isPlain ? address : BESIDE_MENU + address;
}

const pathOf = (place: string): string => place.slice(place.lastIndexOf('/') + 1).replace(/\?.*/, '');

const isAmong = (paths: readonly string[], place: string): boolean => paths.includes(pathOf(place));

/** Home is always the lowest page. */
const isHome = (place: string): boolean => /^\/(side-menu|dashboard)(?!\/beside)/.test(place);

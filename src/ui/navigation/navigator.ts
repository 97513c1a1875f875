import { inject, Injectable } from '@angular/core';
import { Router } from '@angular/router';
import { NavController } from '@ionic/angular/nav-controller';
import { EVENT_LOGOUT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Inputs, ScreenPath } from './screens';

/** An address in the app. A screen inside another is named from the outermost: "/side-menu/dashboard". */
export type Address = `${'' | '/side-menu' | '/side-menu/dashboard'}/${ScreenPath}`;

type Last<A extends string> = A extends `${string}/${infer Rest}` ? Last<Rest> : A;
type InputsOf<A extends Address> = Inputs<Last<A> & ScreenPath>;

/** Where the menu is always open, and the other pages stand beside it. The split pane in the side menu's page decides by the same width. */
const WIDE = '(min-width: 992px)';
const BESIDE_MENU = '/side-menu/beside';
/** The steps of the start have no menu yet. */
const WITHOUT_MENU: readonly Address[] = ['/splash', '/terms-and-condition', '/sync-data', '/server-maintenance', '/dashboard'];

/**
 * Opens pages by address and keeps, in memory, what one page hands the next. A page reads its hand-over whenever it is
 * entered: it is still there when the user comes back to the page, and gone after a reload or a sign-out.
 */
@Injectable({ providedIn: 'root' })
export class Navigator {
  private readonly nav = inject(NavController);
  private readonly router = inject(Router);
  private readonly handOvers = new Map<string, unknown>();

  constructor() {
    inject(Events).subscribe(EVENT_LOGOUT, () => this.handOvers.clear());
  }

  forward<A extends Address>(address: A, handOver?: InputsOf<A>): Promise<boolean> {
    this.keep(address, handOver);
    return this.nav.navigateForward(placeOf(address));
  }

  /** Opens a page in place of the one that is shown. */
  replace<A extends Address>(address: A, handOver?: InputsOf<A>): Promise<boolean> {
    this.keep(address, handOver);
    return this.nav.navigateForward(placeOf(address), { replaceUrl: true });
  }

  /** Goes back to a page that lies below; it gets a new hand-over only when one is given. */
  backTo<A extends Address>(address: A, handOver?: InputsOf<A>): Promise<boolean> {
    if (handOver !== undefined) this.keep(address, handOver);
    return this.nav.navigateBack(placeOf(address));
  }

  /** Opens a page with nothing below it. */
  root<A extends Address>(address: A, handOver?: InputsOf<A>): Promise<boolean> {
    this.keep(address, handOver);
    return this.nav.navigateRoot(placeOf(address), { animated: false });
  }

  /** One page back; false when there is none. */
  back(): Promise<boolean> {
    return this.nav.pop();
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

  private keep(address: Address, handOver: unknown): void {
    const [path] = address.slice(address.lastIndexOf('/') + 1).split('?');
    if (handOver === undefined) this.handOvers.delete(path);
    else this.handOvers.set(path, handOver);
  }
}

function placeOf(address: Address): string {
  const isPlain = address.startsWith('/side-menu') || WITHOUT_MENU.includes(address) || !matchMedia(WIDE).matches;
  return isPlain ? address : BESIDE_MENU + address;
}

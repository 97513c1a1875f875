import { inject, Injectable, reflectComponentType, Type } from '@angular/core';
import { Router } from '@angular/router';
import { AppLife } from '@app/platform/app-life';
import { Address } from '@app/ui/navigation/navigator';

const HOME = '/side-menu';

/** Addresses that are steps of the start themselves. */
const STEPS = ['/', '/splash', '/terms-and-condition', '/server-maintenance'];

/** Pages that other screens also open as a drawer, with inputs. */
const ALSO_PAGES = ['my-address'];

/** The router fails on brackets and the like, instead of taking them for an unknown page. */
const PLAIN_PATH = /^[\w/-]+$/;

/** Where the app was opened, or was when the page was reloaded: it starts first and then leads there. */
@Injectable({ providedIn: 'root' })
export class EntryAddress {
  private readonly router = inject(Router);
  private address: Address = HOME;

  constructor() {
    inject(AppLife); // takes a link out of the address
    if (ngDevMode && location.pathname === '/gallery') return;
    const isWanted = PLAIN_PATH.test(location.pathname) && !STEPS.includes(location.pathname);
    if (isWanted) this.address = (location.pathname + location.search) as Address; // an unknown one leads home
    history.replaceState(history.state, '', '/splash');
  }

  /** Once: who starts anew begins at home. */
  async take(): Promise<Address> {
    const address = this.address;
    this.address = HOME;
    return (await this.isOverlay(address.slice(1).split('?')[0])) ? HOME : address;
  }

  /** Drawers and popovers have routes too, but can't stand alone: they get their inputs from the page that opens them. */
  private async isOverlay(path: string): Promise<boolean> {
    if (ALSO_PAGES.includes(path)) return false;
    if (/drawer|popover/.test(path)) return true;
    const screen = await this.router.config.find((route) => route.path === path)?.loadComponent?.();
    return !!screen && !!reflectComponentType(screen as Type<unknown>)?.inputs.length;
  }
}

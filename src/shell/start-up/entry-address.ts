import { inject, Injectable } from '@angular/core';
import { AppLife } from '@app/platform/app-life';
import { Address } from '@app/ui/navigation/navigator';
import { isOpenedByAddress } from '../outside/pages-with-address';

const HOME = '/side-menu';

/** Where the app was opened, or was when the page was reloaded: it starts first and then leads there. */
@Injectable({ providedIn: 'root' })
export class EntryAddress {
  private address: Address = HOME;

  constructor() {
    inject(AppLife); // takes a link out of the address
    if (ngDevMode && location.pathname === '/gallery') return;
    if (isOpenedByAddress(location.pathname)) this.address = (location.pathname + location.search) as Address;
    history.replaceState(history.state, '', '/splash');
  }

  /** Once: who starts anew begins at home. */
  take(): Address {
    const address = this.address;
    this.address = HOME;
    return address;
  }
}

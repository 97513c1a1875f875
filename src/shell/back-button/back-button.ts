import { inject, Injectable } from '@angular/core';
import { takeUntilDestroyed } from '@angular/core/rxjs-interop';
import { MenuController } from '@ionic/angular/menu-controller';
import { fromEvent } from 'rxjs';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { Scheduler } from '@app/core/scheduler';
import { AppLife } from '@app/platform/app-life';
import { BrowserHistory } from '@app/platform/browser-history';
import { DeletionProof } from '@app/services/account/deletion-proof';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { BackHandlers } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { News } from '../outside/news';

/** Below that of pages and panels that cover the whole app. */
const PRIORITY = 105;
const PRESS_AGAIN_WITHIN = 2000;

/** Closing any other drawer also looks for news. */
const CLOSED_WITHOUT_NEWS = ['popover-pieces-content', 'change-delivery-address'];
/** The end of something that can't be taken back. */
const PAGES_THAT_STAY = ['account-updated', 'registration-complete'];
/** Home, and the way there, which nobody may skip. */
const PAGES_THAT_END_THE_APP = ['home-page-new', 'terms-and-condition', 'splash', 'sync-data'];

/**
 * The phone's back button: it closes what lies on top, then leaves the page as that wants to be left, then the app.
 * On a keyboard, Escape closes what lies on top in the same way.
 */
@Injectable({ providedIn: 'root' })
export class BackButton {
  private readonly alerts = inject(AlertUtil);
  private readonly browserHistory = inject(BrowserHistory);
  private readonly deletionProof = inject(DeletionProof);
  private readonly events = inject(Events);
  private readonly globals = inject(Globals);
  private readonly handlers = inject(BackHandlers);
  private readonly life = inject(AppLife);
  private readonly menu = inject(MenuController);
  private readonly navigator = inject(Navigator);
  private readonly news = inject(News);
  private readonly overlays = inject(Overlays);
  private readonly scheduler = new Scheduler();
  private backButtonPressedOnceToExit = false;

  /** Whether a page lies below the one that is shown; the root component knows. */
  canGoBack = () => false;
  /** The same for the pages beside the side menu, which knows. */
  canGoBackBesideMenu = () => false;

  constructor() {
    this.life.onBack(PRIORITY, () => this.press());
    fromEvent<KeyboardEvent>(document, 'keydown')
      .pipe(takeUntilDestroyed())
      .subscribe((event) => this.escape(event));
  }

  /** The key may have closed a list of suggestions already, and a browser empties a search with it. */
  private escape({ key, target, defaultPrevented }: KeyboardEvent): void {
    const isTaken = defaultPrevented || (target instanceof HTMLInputElement && target.type === 'search' && target.value);
    if (key === 'Escape' && !isTaken && this.overlays.top()) void this.press();
  }

  private async press(): Promise<void> {
    if (this.alerts.loadingShown() || this.alerts.alertShown()) return;
    const top = this.overlays.top();
    const goBack = this.handlers.of(top?.path ?? this.navigator.address.split('/').at(-1) ?? '');
    if (goBack) return void (await goBack());
    if (top) return this.leaveOverlay(top);
    if (this.globals.tempData.triggerInAppReview()) return this.events.publish(AppConstants.EVENT_LAUNCH_INAPPREVIEW); // the page asks when it goes
    if (this.isOn(...PAGES_THAT_STAY)) return;
    if (await this.isMenuOpen()) return void (await this.menu.close());
    if (!this.canGoBack() && !this.canGoBackBesideMenu()) return this.leaveRootPage();
    if (this.deletionProof.forget()) return this.leaveRootPage();
    await this.navigator.back();
  }

  private async leaveOverlay({ path, kind }: NonNullable<ReturnType<Overlays['top']>>): Promise<void> {
    if (kind !== 'popover' && !CLOSED_WITHOUT_NEWS.includes(path)) this.news.refresh();
    await this.overlays.close(path);
  }

  private async leaveRootPage(): Promise<void> {
    const { isBarcodeCancelled } = this.globals;
    if (isBarcodeCancelled()) return isBarcodeCancelled.set(this.isOn('terms-and-condition'));
    if (this.isOn(...PAGES_THAT_END_THE_APP)) return this.leaveApp();
    await this.navigator.root('/side-menu');
  }

  private async leaveApp(): Promise<void> {
    if (this.backButtonPressedOnceToExit) return this.life.exit().catch(() => console.debug('This device closes apps itself'));
    this.backButtonPressedOnceToExit = true;
    this.browserHistory.letGo(PRESS_AGAIN_WITHIN);
    this.scheduler.after(PRESS_AGAIN_WITHIN, () => (this.backButtonPressedOnceToExit = false));
    void this.alerts.showAlertToast('login_pressAgainToast', PRESS_AGAIN_WITHIN); // other presses do nothing until this one has ended
  }

  /** While it still closes, the page that it has led to is already there. */
  private async isMenuOpen(): Promise<boolean> {
    return this.navigator.address.startsWith('/side-menu/') && (await this.menu.isOpen());
  }

  private isOn(...pages: readonly string[]): boolean {
    return pages.some((page) => this.navigator.address.endsWith(`/${page}`));
  }
}

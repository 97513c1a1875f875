import { Component, inject, Type, viewChild } from '@angular/core';
import { IonApp } from '@ionic/angular/ion-app';
import { IonRouterOutlet } from '@ionic/angular/ion-router-outlet';
import { PreviousUrlService } from '@app/ui/navigation/previous-url.service';
import { BackButton } from './back-button/back-button';
import { DeliveryLinks } from './outside/delivery-links';
import { NotificationCentre } from './outside/notification-centre';
import { OpenedLinks } from './outside/opened-links';
import { OtherTabs } from './outside/other-tabs';
import { PushArrivals } from './outside/push-arrivals';
import { AppReview } from './requests/app-review';
import { Surveys } from './requests/surveys';
import { AppThemes } from './root/app-themes';
import { DatabaseWatch } from './root/database-watch';
import { FrameMessages } from './root/frame-messages';
import { IconBadge } from './root/icon-badge';
import { LabelLanguage } from './root/label-language';
import { NetworkNotices } from './root/network-notices';
import { PageFocus } from './root/page-focus';
import { PageLoading } from './root/page-loading';
import { PauseAndResume } from './root/pause-and-resume';
import { PlatformSetUp } from './root/platform-set-up';
import { WindowOpening } from './root/window-opening';
import { AccessTokenTimer } from './session/access-token-timer';
import { CountryWatch } from './session/country-watch';
import { EmailVerificationPoll } from './session/email-verification-poll';
import { GuestProof } from '@app/shared/verification/guest-proof';
import { SignInWatch } from './session/sign-in-watch';
import { EntryAddress } from './start-up/entry-address';
import { LastBarcode } from './start-up/last-barcode';

/**
 * What works beside the screens for as long as the app runs, a class for each concern. They begin to listen in this order and before
 * the first page, so that they hear of everything first.
 */
const COMPANIONS: readonly Type<unknown>[] = [
  PlatformSetUp,
  WindowOpening,
  FrameMessages,
  NetworkNotices,
  IconBadge,
  PauseAndResume,
  LabelLanguage,
  AppThemes,
  PageFocus,
  PageLoading,
  PreviousUrlService,
  DatabaseWatch,
  SignInWatch,
  AccessTokenTimer,
  EmailVerificationPoll,
  GuestProof,
  CountryWatch,
  DeliveryLinks,
  NotificationCentre,
  OpenedLinks,
  OtherTabs,
  PushArrivals,
  AppReview,
  Surveys,
  EntryAddress,
  LastBarcode,
];

@Component({
  selector: 'app-root',
  imports: [IonApp, IonRouterOutlet],
  template: `<ion-app><ion-router-outlet /></ion-app>`,
})
export class AppComponent {
  private readonly pages = viewChild.required(IonRouterOutlet);

  constructor() {
    for (const companion of COMPANIONS) inject(companion);
    inject(BackButton).canGoBack = () => this.pages().canGoBack();
  }
}

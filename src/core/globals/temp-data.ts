import { signal } from '@angular/core';
import { ConsentData } from '../records/consent-data';

/** What pages leave for each other within one run. Whoever uses a value up resets it. */
export class TempData {
  readonly isDashboardLoaded = signal(false);
  readonly shouldAutoDisplayInfoAlertPopup = signal(false);
  readonly triggerInAppReview = signal(false);
  readonly biometricAuthFailed = signal(false);
  /** Whether the account is gone, while the backend is asked to delete it. */
  readonly deletion = signal<Promise<boolean> | undefined>(undefined);

  // Links and push messages that wait for the dashboard
  readonly needToLaunchNotificationCenter = signal(false);
  readonly launchNotificationCenter = signal(false);
  readonly pushType = signal<'VYD' | 'INVORA' | 'PROMO' | 'INFO' | undefined>(undefined);
  readonly vydURL = signal<string | undefined>(undefined);
  readonly invoraURL = signal<string | undefined>(undefined);
  readonly needToInvoraURL = signal(false);
  /** Whom such a link is for. */
  readonly userId = signal<string | undefined>(undefined);
  readonly inEmailVerificationAfterAppLaunch = signal(false);
  readonly emailVerificationLinkAfterAppLaunch = signal('');

  /** Goes out with the next registration or shipment. */
  readonly pendingConsentAgreementData = signal<ConsentData | null>(null);

  // Quote and shipment creation
  readonly originCountryForPackages = signal<string | undefined>(undefined);
}

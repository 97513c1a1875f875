import { signal } from '@angular/core';
import { TempData } from './temp-data';

/** Where the user comes from and what is going on, for this run only. */
export abstract class HandOver {
  readonly tempData = new TempData();

  readonly isGuest = signal(true);
  readonly isDarkThemeLoaded = signal(false);
  readonly isMedalliaSdkInitialized = signal(false);
  /** For a moment after the scanner was closed, so that the back button that closed it does nothing else. */
  readonly isBarcodeCancelled = signal(false);

  // The tab that the dashboard opens
  readonly isGoToFromMe = signal(false);
  readonly isGotoHome = signal(false);

  readonly tempLanguageCode = signal('');

  // Changes of a delivery
  readonly changeDeliveryGuest = signal(false);
  readonly changeDeliveryGuestNoDashboard = signal(false);
  readonly isVYDAlertShipment = signal(false);

  // Quote and rates
  readonly quoteSenderSrvACd = signal('');
  readonly quoteReceiverSrvACd = signal('');

  // Shipment creation: what the services need of it. The rest is in `ShipmentDraft`.
  readonly sessionTransactionID = signal('');
  readonly transactionGuestUserID = signal('');
  readonly shipmentSenderSrvACd = signal('');
  readonly shipmentReceiverSrvACd = signal('');
  /** A guest is in the middle of a shipment, and is asked for a new code when the backend no longer takes the first. */
  readonly isShipmentCreationGuestOTP = signal(false);
}

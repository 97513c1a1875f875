import { signal } from '@angular/core';
import { DeclarationData } from '../records/declaration';
import { FinalPaymentData } from '../records/final-payment-data';
import { SchedulePickup } from '../records/schedule-pickup';
import { ShipmentInvoice } from '../records/shipment-invoice';
import { TempData } from './temp-data';

/** Where the user comes from and what is going on, for this run only. */
export abstract class HandOver {
  readonly tempData = new TempData();

  readonly isGuest = signal(true);
  readonly isDarkThemeLoaded = signal(false);
  readonly isMedalliaSdkInitialized = signal(false);
  /** For a moment after the scanner was closed, so that the back button that closed it does nothing else. */
  readonly isBarcodeCancelled = signal(false);

  /** How numbers are written in the user's country, whatever the device's format says when it overwrites that. */
  readonly decimalSeparator = signal<'dot' | 'comma'>('dot');
  readonly overwriteDecimal = signal(false);

  // The tab that the dashboard opens
  readonly isGoToFromMe = signal(false);
  readonly isGotoHome = signal(false);

  // Registration and verification of the e-mail address
  readonly isPendingEmailVerify = signal(false);
  readonly isEmailVerifyExpired = signal(false);
  readonly isEmailResentMax = signal(false);
  readonly isEmailVerification = signal(false);
  readonly isRegistrationCompletePage = signal(false);
  readonly tempLanguageCode = signal('');

  // Deletion of the account: its sign-in, until that is installed
  readonly isDeleteAccount = signal(false);
  readonly tempAccessToken = signal('');
  readonly tempRefeshToken = signal('');
  readonly tempClientId = signal('');
  readonly tempAccessTokenExpiry = signal(0);

  // Changes of a delivery
  readonly changeDeliveryGuest = signal(false);
  readonly changeDeliveryGuestNoDashboard = signal(false);
  readonly isVYDAlertShipment = signal(false);

  // Quote and rates
  readonly isloading = signal(false);
  readonly quoteSenderSrvACd = signal('');
  readonly quoteReceiverSrvACd = signal('');

  // Shipment creation
  readonly finalShipmentCreate = signal<ShipmentInvoice | null>(null);
  readonly finalSchedulePickupData = signal<SchedulePickup | null>(null);
  readonly finalPaymentData = signal<FinalPaymentData | null>(null);
  readonly finalShipmentMRNPrintAdditional = signal<DeclarationData | null>(null);
  readonly sessionTransactionID = signal('');
  readonly transactionGuestUserID = signal('');
  readonly shipmentSenderSrvACd = signal('');
  readonly shipmentReceiverSrvACd = signal('');
  readonly isUKIMSEnabled = signal(false);
  /** The address being edited is the sender's. */
  readonly isShipmentFrom = signal(false);
  /** The first step has an address, so leaving it has to be confirmed. */
  readonly shipmentCreationAddresses = signal(false);
  readonly shipmentCreationNoAddOns = signal(false);
  /** A guest has to confirm a mobile number. */
  readonly isShipmentCreationGuestOTP = signal(false);
  readonly isShipmentCreationOTPRValidating = signal(false);

  // What is open above shipment creation
  readonly isShipmentCreationAlert = signal(false);
  readonly isShipmentItemAlert = signal(false);
  readonly isShipmentMRNItemAlert = signal(false);
  readonly isShipmentCreationPopOverDisplayInfo = signal(false);
  readonly isShipmentCreationPopOverDisplayLokra = signal(false);

  // The step that the user comes from
  readonly isFromShipmentCreation = signal(false);
  readonly isFromShipmentQuoteDetails = signal(false);
  readonly isFromShipmentReview = signal(false);
  readonly isFromShipmentCreationInvoice = signal(false);
  readonly isFromShipmentCreationPickupDropOff = signal(false);
  readonly isFromShipmentMRNPrintAdditional = signal(false);
  /** The created shipment was made just now, not opened from a list. */
  readonly isFromFromMe = signal(false);

  // Pickup
  readonly isPickupCompleted = signal(false);
  readonly fromScheduleCompleted = signal(false);
  readonly isBackFromSchedulePickupComplete = signal(false);

  /** How a registration stands that waits for its e-mail address to be confirmed; nothing when none does. */
  setEmailVerification(state?: 'pending' | 'expired' | 'limit'): void {
    this.isPendingEmailVerify.set(state === 'pending');
    this.isEmailVerifyExpired.set(state === 'expired');
    this.isEmailResentMax.set(state === 'limit');
  }
}

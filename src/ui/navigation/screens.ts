import { AccountScreens } from './screens/account.screens';
import { AddressScreens } from './screens/address.screens';
import { CustomsScreens } from './screens/customs.screens';
import { NotificationsScreens } from './screens/notifications.screens';
import { PaymentScreens } from './screens/payment.screens';
import { PickupScreens } from './screens/pickup.screens';
import { PlacesScreens } from './screens/places.screens';
import { QuoteScreens } from './screens/quote.screens';
import { RatesScreens } from './screens/rates.screens';
import { ServicePointsScreens } from './screens/service-points.screens';
import { ShellScreens } from './screens/shell.screens';
import { ShipmentCreatedScreens } from './screens/shipment-created.screens';
import { ShipmentDetailsScreens } from './screens/shipment-details.screens';
import { ShipmentListsScreens } from './screens/shipment-lists.screens';
import { ShipmentScreens } from './screens/shipment.screens';
import { SignInScreens } from './screens/sign-in.screens';
import { SupportScreens } from './screens/support.screens';
import { TrackingScreens } from './screens/tracking.screens';
import { WhoPaysScreens } from './screens/who-pays.screens';

/**
 * Every page, drawer and popover: what it takes when it opens and gives when it closes. An area describes its screens in a file of its
 * own, as `'currencies-drawer': { inputs: { selected: string }; result: Currency }`; a page has inputs only.
 */
export interface Screens
  extends
    AccountScreens,
    AddressScreens,
    CustomsScreens,
    NotificationsScreens,
    PaymentScreens,
    PickupScreens,
    PlacesScreens,
    QuoteScreens,
    RatesScreens,
    ServicePointsScreens,
    ShellScreens,
    ShipmentCreatedScreens,
    ShipmentDetailsScreens,
    ShipmentListsScreens,
    ShipmentScreens,
    SignInScreens,
    SupportScreens,
    TrackingScreens,
    WhoPaysScreens {}

/** Only a screen that is described can be opened. */
export type ScreenPath = keyof Screens;

/** What a screen is opened with. */
export type Inputs<P extends ScreenPath> = P extends unknown ? (Screens[P] extends { inputs: infer I } ? I : undefined) : never;

/** What a drawer or popover answers; nothing when it is closed without a choice. */
export type Result<P extends ScreenPath> = P extends unknown ? (Screens[P] extends { result: infer R } ? R : undefined) : never;

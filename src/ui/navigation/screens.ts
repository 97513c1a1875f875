import { ScreenPath } from './screen-paths';
import { AccountScreens } from './screens/account.screens';
import { CustomsScreens } from './screens/customs.screens';
import { PickupScreens } from './screens/pickup.screens';
import { QuoteScreens } from './screens/quote.screens';
import { ServicePointsScreens } from './screens/service-points.screens';
import { ShellScreens } from './screens/shell.screens';
import { ShipmentScreens } from './screens/shipment.screens';
import { SignInScreens } from './screens/sign-in.screens';
import { SupportScreens } from './screens/support.screens';
import { TrackingScreens } from './screens/tracking.screens';

/**
 * What each screen takes when it opens and gives when it closes. An area describes its screens in a file of its own,
 * as `'currencies-drawer': { inputs: { selected: string }; result: Currency }`; a page has inputs only.
 */
export interface Screens
  extends
    AccountScreens,
    CustomsScreens,
    PickupScreens,
    QuoteScreens,
    ServicePointsScreens,
    ShellScreens,
    ShipmentScreens,
    SignInScreens,
    SupportScreens,
    TrackingScreens {}

type Loose = Record<string, unknown>;

/** What a screen is opened with; anything, as long as nobody has described the screen. */
export type Inputs<P extends ScreenPath> = P extends keyof Screens ? (Screens[P] extends { inputs: infer I } ? I : undefined) : Loose;

/** What a drawer or popover answers; nothing when it is closed without a choice. */
export type Result<P extends ScreenPath> = P extends keyof Screens ? (Screens[P] extends { result: infer R } ? R : undefined) : unknown;

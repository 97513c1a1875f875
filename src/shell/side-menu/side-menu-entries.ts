import * as AppConstants from '@app/core/constants/app-constants';
import { Feature } from '@app/core/records/feature';
import { Address } from '@app/ui/navigation/navigator';
import { IconName } from '@app/ui/parts/icons';

interface Target {
  /** A label key. */
  title: string;
  icon: IconName;
  /** None for what opens outside the app. */
  path?: Address;
}

export interface SideMenuEntry extends Target {
  code: string;
  seq?: string;
}

/** What decides about the entries besides the features themselves. */
export interface Circumstances {
  signedIn: boolean;
  hasCustomerAccount: boolean;
  samePickupDropoffRate: boolean;
  hasFraudWarning: boolean;
}

const PICKUP: Target = { title: 'hamburger_schedulePickup', icon: 'pickup', path: '/schedule-pickup-account' };

const TARGETS: Record<string, Target> = {
  [AppConstants.FEATURE_CODE_INVORA]: { title: 'hamburger_invora', icon: 'wallet', path: '/invora-login' },
  [AppConstants.FEATURE_CODE_SCHEDULEPICKUP]: PICKUP,
  [AppConstants.FEATURE_CODE_SCHEDULEPICKUPGUEST]: PICKUP,
  [AppConstants.FEATURE_CODE_TRACKING]: { title: 'hamburger_trackShipment', icon: 'find', path: '/tracking' },
  [AppConstants.FEATURE_CODE_SERVICEPOINTLOCATOR]: { title: 'hamburger_serviceLocator', icon: 'pin', path: '/service-point-locator' },
  [AppConstants.FEATURE_CODE_CONTACTUS]: { title: 'hamburger_support', icon: 'help', path: '/contactus' },
  [AppConstants.FEATURE_CODE_LEGAL]: { title: 'hamburger_legal', icon: 'document', path: '/legal' },
  [AppConstants.FEATURE_CODE_FRAUDAWARENESS]: { title: 'legal_fraudAwareness', icon: 'shield' },
};
const QUOTE: Target = { title: 'common_getQuote', icon: 'quote', path: '/getaquote' };

/** The entries for the features of the country that belong into the side menu. */
export function entriesOf(features: readonly Feature[], circumstances: Circumstances): SideMenuEntry[] {
  const pricing = pricingCodes(features, circumstances);
  const entries = features.flatMap(({ code, seq }): SideMenuEntry[] => {
    const target = pricing.includes(code) ? QUOTE : TARGETS[code];
    return target && isOffered(code, circumstances) ? [{ ...target, code, seq }] : [];
  });
  return entries
    .filter(({ title }, index) => entries.findIndex((entry) => entry.title === title) === index)
    .sort((a, b) => place(a) - place(b));
}

function isOffered(code: string, { signedIn, hasFraudWarning }: Circumstances): boolean {
  if (code === AppConstants.FEATURE_CODE_SCHEDULEPICKUP) return signedIn;
  if (code === AppConstants.FEATURE_CODE_SCHEDULEPICKUPGUEST) return !signedIn;
  return code !== AppConstants.FEATURE_CODE_FRAUDAWARENESS || hasFraudWarning;
}

/** The features of which each alone makes prices worth asking for. */
function pricingCodes(features: readonly Feature[], { hasCustomerAccount, samePickupDropoffRate }: Circumstances): string[] {
  const has = (wanted: string) => features.some(({ code }) => code === wanted);
  const online = AppConstants.FEATURE_CODE_RATESCLICKFLOW;
  const atServicePoint = AppConstants.FEATURE_CODE_RATESWALKFLOW;
  const codes: string[] = [AppConstants.FEATURE_CODE_RATESCALLFORBOOKING];
  if (hasCustomerAccount) return [...codes, online];
  if (samePickupDropoffRate) return [...codes, online, atServicePoint];
  if (has(online)) codes.push(AppConstants.FEATURE_CODE_RATESPICKUP);
  if (has(online) || has(atServicePoint)) codes.push(AppConstants.FEATURE_CODE_RATESDROPOFF);
  return codes;
}

/** Numbers come as text; what has none goes last. */
function place({ seq }: SideMenuEntry): number {
  return seq?.trim() && !Number.isNaN(Number(seq)) ? Number(seq) : Number.MAX_SAFE_INTEGER;
}

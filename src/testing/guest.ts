import { TestBed } from '@angular/core/testing';
import { SecurityService } from '@app/services/session/security.service';
import { JWTService } from '@app/shared/verification/jwt.service';
import { openSession } from '../../carrier/state/sessions';
import { UsedCarrier } from './carrier';

export const GUESTS_NUMBER = '+32470111111';

/** Whoever was signed in is a guest without a proof. Asked for one, the guest closes the code drawer first, and types the code the next time. */
export async function becomeUnprovenGuest({ state }: UsedCarrier) {
  const security = TestBed.inject(SecurityService);
  await security.logoutUser();
  const type = async () => {
    security.keepTokens(await openSession(state, { guest: { mobilePhoneNo: GUESTS_NUMBER } }));
    return true;
  };
  return vi.spyOn(TestBed.inject(JWTService), 'proveNumber').mockImplementation(type).mockResolvedValueOnce(false);
}

/** What the guest reads who gives no proof. */
export const NEEDS_PROOF = ['shipmentotp_oneTimePassword', 'shipmentotp_needed'];

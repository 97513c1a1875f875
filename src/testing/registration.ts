import { TestBed } from '@angular/core/testing';
import { User } from '../../carrier/state/users';
import { OpenRegistration } from '@app/services/account/open-registration';

/** Has the phone wait for an account of the carrier to be confirmed. */
export function waitForConfirmation(user: User, password: string): OpenRegistration {
  const registration = TestBed.inject(OpenRegistration);
  const wishes = { notifyShipment: 'Y', notifyPromotion: 'N', notifyInfo: 'N' };
  void registration.begin({ ...user, ...wishes, languageCd: 'en' }, password, 'pending');
  return registration;
}

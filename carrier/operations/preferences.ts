/*
 * Reads and switches the message channels of the signed-in user. Both list and update take a
 * subject first and return the operation for it, so shipments and bills share the code while each
 * asks for its own preferences.
 */
import { deny } from '../refusals.ts';
import { preferencesOf, type ChannelPreference, type Subject } from '../state/preferences.ts';
import type { State } from '../state/state.ts';
import { accountOf } from '../state/users.ts';
import type { OperationRequest, Operations } from './operation.ts';

/** Nobody here has an account there, so it can't be switched on. */
const NOT_CONNECTED = 'FBM';

const list =
  (subject: Subject) =>
  ({ user }: OperationRequest, state: State) =>
    preferencesOf(state, accountOf(state, user()), subject);

const update =
  (subject: Subject) =>
  ({ data, user }: OperationRequest<Pick<ChannelPreference, 'commPrefType' | 'isActive'>[]>, state: State) => {
    const preferences = preferencesOf(state, accountOf(state, user()), subject);
    for (const { commPrefType, isActive } of data) {
      // The change is written straight to the found object and nothing is saved afterwards, so
      // preferencesOf has to return the stored preferences and not copies.
      const preference = preferences.find((each) => each.commPrefType === commPrefType);
      if (!preference || (commPrefType === NOT_CONNECTED && isActive === 'Y')) deny('Connect your account there first');
      else preference.isActive = isActive;
    }
  };

export const preferenceOperations: Operations = {
  'registration/userCommPreferences': list('shipments'),
  'registration/updateUserCommPreferences': update('shipments'),
  'registration/invoraUserCommPreferences': list('bills'),
  'registration/updateInvoraUserCommPreferences': update('bills'),
};

/*
 * Lets users see and change their own account: settings, name, contact data, password and
 * deletion, along with checks of phone numbers. Most operations find the account through user(),
 * then change it in place. Two work without that: resetPassword takes the user from holder(), and
 * resetExpiredPassword looks the account up by e-mail address. New passwords all pass through
 * setPassword, which has to succeed before any sessions are ended.
 */
import { internationalNumber, sampleNumber } from '../phone-numbers.ts';
import { decline, deny, refuse } from '../refusals.ts';
import { proveReceiver } from '../state/one-time-codes.ts';
import { endSessions } from '../state/sessions.ts';
import type { State } from '../state/state.ts';
import { accountOf, changePassword, findUser, hasPassword, tokensFor, users, type User } from '../state/users.ts';
import type { OperationRequest, Operations } from './operation.ts';

const OK = { statusCode: '200' };

/**
 * The only names updateUserSettings copies from a request; a new setting has to be added here, or
 * it is dropped without an error.
 */
const SETTINGS = [
  ...['languageCd', 'notifyShipment', 'notifyPromotion', 'notifyInfo', 'lastInAppReviewPromptDt', 'logo', 'logoMimeType', 'logoFileName'],
  ...['signature', 'signatureMimeType', 'signatureFileName', 'signatureTitle', 'signatureName'],
];

const userSettings = ({ user }: OperationRequest, state: State) => {
  const { _id, settings } = accountOf(state, user());
  return [{ _id, ...settings }];
};

const updateUserSettings = ({ data, user }: OperationRequest<Record<string, string>>, state: State) => {
  const { settings } = accountOf(state, user());
  // Tests for presence and not for a value, so a setting that is sent empty overwrites the old
  // one, while one that is left out stays as it was.
  for (const name of SETTINGS) if (name in data) settings[name] = data[name];
  return OK;
};

const changeName = ({ data, user }: OperationRequest<{ firstNm: string; lastNm: string }>, state: State) => {
  Object.assign(accountOf(state, user()), { firstNm: data.firstNm, lastNm: data.lastNm });
  return OK;
};

interface ContactChange {
  /** The code that was sent to the new number or address. */
  password: string;
  user_info: { email?: string; phone_number?: string };
}

/** Gives new tokens: the old ones name the former number. */
const changeContact = ({ data, user }: OperationRequest<ContactChange>, state: State) => {
  const { email, phone_number: mobilePhoneNo } = data.user_info;
  const account = accountOf(state, user());
  const contact = email ?? mobilePhoneNo ?? '';
  // Comes before the code is checked, so a number or address that already belongs to an account is
  // refused whatever code was sent. The account changes only after both checks, and the tokens are
  // made last because they have to name the new contact.
  if (findUser(state, contact)) refuse('invalid_client');
  proveReceiver(state, contact, data.password);
  if (email) account.email = email.toLowerCase();
  else account.mobilePhoneNo = contact;
  return tokensFor(state, account);
};

const deleteUserProfile = ({ user }: OperationRequest, state: State) => {
  const { _id } = accountOf(state, user());
  users(state).delete(_id);
  endSessions(state, _id);
};

/** After a one-time code. */
const resetPassword = ({ data, holder }: OperationRequest<{ password: string }>, state: State) => {
  const { user, clientId } = holder();
  // A proven number or address needn't belong to anybody, so this case gets an answer of its own
  // instead of a refusal.
  if (!user) return { status: 422, statusDesc: 'There is no account for this number or address.' };
  const account = accountOf(state, user);
  setPassword(account, data.password);
  endSessions(state, account._id, clientId);
  return OK;
};

interface PasswordChange {
  email: string;
  oldPwd: string;
  newPwd: string;
}

const changePasswordUsingOldPass = ({ data, holder, user }: OperationRequest<PasswordChange>, state: State) => {
  const account = accountOf(state, user());
  if (!hasPassword(account, data.oldPwd)) deny();
  setPassword(account, data.newPwd);
  endSessions(state, account._id, holder().clientId);
  return OK;
};

/**
 * Needs no signed-in user: the e-mail address and the old password identify the account. An
 * unknown address and a wrong password get the same refusal.
 */
const resetExpiredPassword = ({ data }: OperationRequest<PasswordChange>, state: State) => {
  const account = findUser(state, data.email);
  if (!account || !hasPassword(account, data.oldPwd)) return deny();
  setPassword(account, data.newPwd);
  return OK;
};

/**
 * Ends the request by refusing, so callers needn't check a result. The name is looked for anywhere
 * in the password and without regard to case: for the first name "Ann", "plaNNer7" is refused
 * because "planner7" contains "ann".
 */
function setPassword(account: User, password: string): void {
  if (password.toLowerCase().includes(account.firstNm.toLowerCase())) deny('Choose a password without your name.');
  if (!changePassword(account, password)) decline('REG10008');
}

const validateUserMobileNumber = ({ data }: OperationRequest<{ mobileNo: string; countryCode: string }>) =>
  checkNumber(data.mobileNo, data.countryCode, 'mobile');

const validateOtherPhoneNumber = ({ data }: OperationRequest<{ phoneNoOther: string; phoneNoOtherCtryCd: string }>) =>
  checkNumber(data.phoneNoOther, data.phoneNoOtherCtryCd, 'any');

/**
 * A number that can't be brought into international form is no refusal: the reply carries 412 in
 * its body, with a sample number of the country to show the expected form.
 */
function checkNumber(number: string, countryCd: string, use: 'mobile' | 'any') {
  const formattedNumber = internationalNumber(number, countryCd, use);
  return formattedNumber ? { statusCode: '200', formattedNumber } : { statusCode: '412', sampleNumber: sampleNumber(countryCd) };
}

export const profileOperations: Operations = {
  'registration/userSettings': userSettings,
  'registration/updateUserSettings': updateUserSettings,
  'registration/changeName': changeName,
  'registration/user_change_email': changeContact,
  'registration/user_change_mobile': changeContact,
  'registration/deleteUserProfile': deleteUserProfile,
  'registration/resetPassword': resetPassword,
  'registration/changePasswordUsingOldPass': changePasswordUsingOldPass,
  'registration/changePasswordUsingOldPassNew': changePasswordUsingOldPass,
  'registration/resetExpiredPassword': resetExpiredPassword,
  'registration/validateUserMobileNumber': validateUserMobileNumber,
  'registration/validateOtherPhoneNumber': validateOtherPhoneNumber,
};

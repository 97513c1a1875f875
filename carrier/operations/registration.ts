/*
 * Takes a new user from the first check of number and address to a confirmed account. An account
 * with a link is unfinished, and one without is finished; nearly every decision here rests on
 * that. mailLink sets the link and newRegUserGetToken removes it when the mailed token comes back
 * in time. Meanwhile the e-mail can be sent again or its address corrected. userRegister takes a
 * shorter way and gives tokens without mailing anything.
 */
import { internationalNumber, sampleNumber } from '../phone-numbers.ts';
import { decline, refuse } from '../refusals.ts';
import { proven, sendingExpires } from '../state/one-time-codes.ts';
import { send } from '../state/outbox.ts';
import { newId, type State } from '../state/state.ts';
import { accountOf, addUser, findUser, tokensFor, userRecord, users, type Consent, type User } from '../state/users.ts';
import type { OperationRequest, Operations } from './operation.ts';

/**
 * Both ways of registering take this form. The phone number has to be written just as it was when
 * it was proven, since it is looked up among the proven numbers unchanged.
 */
interface Registration {
  password: string;
  user_info: { country: string; language: string; email: string; first_name: string; last_name: string; phone_number: string };
  userConsentAgreement?: Consent | null;
}

interface ContactData {
  mobileNo: string;
  email: string;
  countryCode: string;
}

/**
 * In seconds, 86,400 for a day, as expires_in reports it. The moment that sendingExpires returns
 * is compared with getTime() and so is in milliseconds.
 */
const LINK_LIFETIME = 24 * 3600;
const MOST_MISTAKES = 3;

/** Whether there is an account for a number or an e-mail address. */
const validateUser = ({ data }: OperationRequest<Partial<ContactData>>, state: State) =>
  findUser(state, data.email ?? data.mobileNo) ? { statusCode: '200' } : {};

/**
 * Gives a record for unfinished registrations only; a finished account gets the same empty reply
 * as an unknown one.
 */
const newRegGetUserInfo = ({ data }: OperationRequest<{ email?: string; mobileno?: string }>, state: State) => {
  const user = findUser(state, data.email ?? data.mobileno);
  return user?.link ? { statusCode: '200', responseDetail: userRecord(user) } : {};
};

/** Whether somebody may register with these; an unfinished registration can be begun anew. */
const validateUserRegData = ({ data }: OperationRequest<ContactData>, state: State) => {
  const { byNumber, byEmail } = lookUp(state, data);
  // An unfinished account found by both number and address is the user's own and may go on. If the
  // address waits under another number, or under none that was given, it is declined.
  if (byEmail && byEmail !== byNumber) decline('REG10005');
  return { statusCode: '200' };
};

/** Tells finished registrations from unfinished ones. */
const validateUserRegDataV2 = ({ data }: OperationRequest<ContactData>, state: State) => {
  const { formattedNumber, byNumber, byEmail } = lookUp(state, data);
  if (byNumber) decline('REG10004');
  if (byEmail) decline('REG10005');
  return { statusCode: '200', formattedNumber };
};

/**
 * Declines finished accounts, so whatever it returns is either undefined or an unfinished
 * registration. The number is checked before the address: when both belong to finished accounts,
 * the reply is REG10002. Searching needs the international form, hence a number that can't be
 * formatted ends the request first.
 */
function lookUp(state: State, { mobileNo, email, countryCode }: ContactData) {
  const formattedNumber = internationalNumber(mobileNo, countryCode, 'mobile');
  if (!formattedNumber) return decline('REG10001', { sampleNumber: sampleNumber(countryCode) });
  const [byNumber, byEmail] = [findUser(state, formattedNumber), findUser(state, email)];
  if (byNumber && !byNumber.link) decline('REG10002');
  if (byEmail && !byEmail.link) decline('REG10003');
  return { formattedNumber, byNumber, byEmail };
}

/** Opens an account that waits for its e-mail address to be confirmed. Who registers again gets another e-mail. */
const newRegcreateUser = ({ data, origin }: OperationRequest<Registration>, state: State) => {
  const unfinished = unfinishedRegistration(state, data);
  // Worked out before the account is written, so an error here leaves no new or altered
  // registration behind.
  const expires = sendingExpires(state, data.user_info.email, LINK_LIFETIME);
  const user = register(state, data, unfinished?._id);
  mailLink(state, user, expires, origin);
  return { status: 'PIN_sent', responseDetail: userRecord(user) };
};

/** Opens an account at once. */
const userRegister = ({ data }: OperationRequest<Registration>, state: State) =>
  tokensFor(state, register(state, data, unfinishedRegistration(state, data)?._id));

/** Only the owner of a number can register with it, and nobody twice. */
function unfinishedRegistration(state: State, { user_info }: Registration): User | undefined {
  if (!proven(state).has(user_info.phone_number)) refuse('number_not_proven');
  const [byNumber, byEmail] = [findUser(state, user_info.phone_number), findUser(state, user_info.email)];
  // A finished account blocks its number, and an address is free only if nobody has it or the same
  // unfinished account does. The result is that account, whose id is used again, or undefined for
  // a newcomer.
  if ((byNumber && !byNumber.link) || (byEmail && byEmail !== byNumber)) refuse('invalid_client');
  return byNumber;
}

/**
 * The default id applies when undefined is passed, which is what callers do if there is no
 * unfinished registration to take over.
 */
function register(state: State, { password, user_info, userConsentAgreement }: Registration, _id = newId()): User {
  return addUser(state, {
    _id,
    email: user_info.email,
    mobilePhoneNo: user_info.phone_number,
    firstNm: user_info.first_name,
    lastNm: user_info.last_name,
    countryCd: user_info.country,
    languageCd: user_info.language,
    password,
    consent: userConsentAgreement,
  });
}

/**
 * Replaces the whole link: the token mailed before stops working, and the count of mistakes starts
 * again at 0.
 */
function mailLink(state: State, user: User, expires: number, origin: string): void {
  user.link = { token: newId(), expires, mistakes: 0 };
  const link = `${origin}/verify/email/?tkn=${user.link.token}&lang=${user.settings.languageCd}`;
  send(state, user.email, `Confirm your e-mail address: ${link}`);
}

const newRegGetPin = ({ data, origin }: OperationRequest<{ state: string }>, state: State) => {
  // The state field of the request is what the account is searched by, and it goes back unchanged
  // in the reply.
  const user = findUser(state, data.state);
  if (!user?.link) return refuse('nothing_to_confirm');
  mailLink(state, user, sendingExpires(state, user.email, LINK_LIFETIME), origin);
  return { state: data.state, status: 'PIN_sent', expires_in: LINK_LIFETIME };
};

/** Corrects the address of an unfinished registration. */
const changeTempUserEmail = ({ data, origin }: OperationRequest<Pick<Registration, 'user_info'>>, state: State) => {
  const { email, phone_number } = data.user_info;
  const user = findUser(state, phone_number);
  if (!user?.link) return refuse('nothing_to_confirm');
  // Any account with this address stands in the way, finished or not. The check comes before the
  // change, because afterwards the search could find the corrected account itself.
  if (findUser(state, email)) decline('REG10003');
  const expires = sendingExpires(state, email, LINK_LIFETIME);
  user.email = email.toLowerCase();
  mailLink(state, user, expires, origin);
  return { statusCode: '200' };
};

/** Follows the link of an e-mail. Too many wrong ones end the registration. */
const newRegUserGetToken = ({ data }: OperationRequest<{ tkn: string } & Pick<Registration, 'user_info'>>, state: State) => {
  const waiting = [...users(state).values()].filter(({ link }) => link);
  const user = waiting.find(({ link }) => link?.token === data.tkn);
  if (user?.link) {
    // An expired link stays on the account, which therefore remains unfinished and can be sent a
    // new one through newRegGetPin.
    if (user.link.expires <= state.now().getTime()) refuse('pin_expired');
    delete user.link;
    return { statusCode: '200' };
  }
  const asking = waiting.find(({ email }) => email === data.user_info.email);
  // A wrong token is counted against the unfinished account with the given address; if there is
  // none, nothing is counted. The count is raised before it is compared: the first and second
  // mistake give 1 and 2 and are refused, the third gives 3 and goes on to delete the
  // registration.
  if (!asking?.link || ++asking.link.mistakes < MOST_MISTAKES) return refuse('unknown_link');
  users(state).delete(asking._id);
  return decline('DRG10007');
};

const userConsent = ({ user }: OperationRequest, state: State) => accountOf(state, user()).consent;

const addUserConsentForUser = ({ data, user }: OperationRequest<Consent>, state: State) => {
  const { privacyConsent, marketingConsent, advertisingConsent } = data;
  // Stores just these three fields, whatever else the request holds, and replies with the stored
  // object.
  return (accountOf(state, user()).consent = { privacyConsent, marketingConsent, advertisingConsent });
};

export const registrationOperations: Operations = {
  'registration/validateUser': validateUser,
  'registration/validateUserByEmail': validateUser,
  'registration/validateUserByMobile': validateUser,
  'registration/newRegGetUserInfo': newRegGetUserInfo,
  'registration/validateUserRegData': validateUserRegData,
  'registration/validateUserRegDataV2': validateUserRegDataV2,
  'registration/newRegcreateUser': newRegcreateUser,
  'registration/user_register': userRegister,
  'registration/new_reg_user_getpin': newRegGetPin,
  'registration/changeTempUserEmail': changeTempUserEmail,
  'registration/new_reg_user_gettoken': newRegUserGetToken,
  'registration/userConsent': userConsent,
  'registration/addUserConsentForUser': addUserConsentForUser,
};

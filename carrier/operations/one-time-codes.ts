/*
 * Sends one-time codes, draws captchas, and opens sessions for those who pass either proof. The
 * results of checkCaptcha and proveReceiver aren't read, so these can stop a request only by
 * throwing, and they must stay ahead of the steps that send a code or hand out tokens.
 */
import { captchaPicture } from '../captcha-picture.ts';
import { readNumber } from '../cipher.ts';
import { refuse } from '../refusals.ts';
import { checkCaptcha, newCaptcha, type CaptchaAnswer } from '../state/captchas.ts';
import { proveReceiver, sendCode } from '../state/one-time-codes.ts';
import { openSession } from '../state/sessions.ts';
import type { State } from '../state/state.ts';
import { findUser, tokensFor } from '../state/users.ts';
import type { OperationRequest, Operations } from './operation.ts';

interface CodeRequest {
  state: string;
  iv?: string;
  captchaVerificationData: CaptchaAnswer;
}

const getPin = ({ data }: OperationRequest<CodeRequest>, state: State) => {
  const hasCaptcha = !!data.captchaVerificationData.token;
  // A request without a captcha token goes on unchecked, and sendCode is told which of the two it
  // was.
  if (hasCaptcha) checkCaptcha(state, data.captchaVerificationData);
  const receiver = readNumber(data.state, data.iv ?? '');
  // A receiver without an account counts as blocked until 0, so never. The test comes before
  // sendCode, so a blocked user gets no new code.
  if ((findUser(state, receiver)?.blockedUntil ?? 0) > state.now().getTime()) refuse('temporary_blocked');
  return sendCode(state, receiver, hasCaptcha);
};

/** The tokens of the account behind the number or e-mail address; a guest's for a number that has none. */
const getToken = async (
  { data }: OperationRequest<{ password: string; user_info: { email?: string; phone_number?: string } }>,
  state: State,
) => {
  const { email, phone_number: mobilePhoneNo } = data.user_info;
  // The e-mail address goes before the number when both are sent, here and in the lookup below, so
  // the account found is that of the proven receiver.
  proveReceiver(state, email ?? mobilePhoneNo ?? '', data.password);
  const user = findUser(state, email ?? mobilePhoneNo);
  if (user && email) delete user.link;
  if (user) return tokensFor(state, user);
  // An e-mail address without an account ends here too, with a session that has neither user nor
  // guest.
  return openSession(state, mobilePhoneNo ? { guest: { mobilePhoneNo } } : {});
};

const captcha = (_: OperationRequest, state: State) => {
  const { text, token } = newCaptcha(state);
  return { data: captchaPicture(text), access_token: token };
};

/** A guest with a solved captcha may ship like one with a proven number. */
const verifyCaptcha = async (
  { data }: OperationRequest<{ id: string; iv: string; captchaVerificationData: CaptchaAnswer }>,
  state: State,
) => {
  checkCaptcha(state, data.captchaVerificationData);
  // The number is read only after the captcha has passed, and just these two fields of the
  // session's reply are handed on.
  const { access_token, expires_in } = await openSession(state, { guest: { mobilePhoneNo: readNumber(data.id, data.iv) } });
  return { access_token, expires_in };
};

export const oneTimeCodeOperations: Operations = {
  'registration/user_getpinV3': getPin,
  'registration/user_gettoken': getToken,
  'registration/captcha': captcha,
  'registration/verifyCaptcha': verifyCaptcha,
};

import * as ApiStatusConstants from '@app/services/backend/api-statuses';

/** How the backend refuses a sign-in, as the heading and the text of an alert; anything else is no fault of the user's. */
export const REFUSALS: Partial<Record<string, [heading: string, text?: string]>> = {
  [ApiStatusConstants.ERROR_INVALIDUSERORPASS]: ['invora_errorInvalidIdPwd'],
  [ApiStatusConstants.ERROR_INVALIDCLIENT]: ['invora_errorInvalidIdPwd'],
  [ApiStatusConstants.DEVREG_MOBILENO_FORMAT]: ['invora_errorInvalidIdPwd'],
  [ApiStatusConstants.MAX_ATTEMPTS_REACHED]: ['common_titleError', 'common_maxAttempts'],
  [ApiStatusConstants.TEMPORARY_BLOCKED]: ['common_titleError', 'common_emailBlocked'],
  [ApiStatusConstants.LOGIN_USER_PASSWORDEXPIRED]: ['passwordpolicy_expired', 'passwordpolicy_okReset'],
  [ApiStatusConstants.DEVREG_USER_NON_WHITE_LISTED_ERR]: ['registration_notAvailable'],
  [ApiStatusConstants.LOGIN_COUNTRY_UNSUPPORTED]: ['registration_notAvailable'],
};

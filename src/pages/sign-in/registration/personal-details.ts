import { inject } from '@angular/core';
import * as StringUtil from '@app/core/utils/string-util';
import { RegistrationDraft } from './registration-draft';
import { TypedText } from './typed-text';

const MISSING = 'field_errormessage_extension';
const SHORTEST_NUMBER = 5;

/** Who a new user is. All but the password outlasts the app. To be made with the page. */
export class PersonalDetails {
  readonly firstName = new TypedText(wrongWithName);
  readonly lastName = new TypedText(wrongWithName);
  /** As it is dialled within the country. */
  readonly phoneNo = new TypedText(wrongWithNumber);
  readonly email = new TypedText(wrongWithEmail, (text) => text.trim().toLowerCase());
  readonly password = new TypedText(
    (text) => (text ? '' : MISSING),
    (text) => text,
  );

  constructor() {
    const { firstName, lastName, phoneNo, email } = this;
    inject(RegistrationDraft).follow({ firstName: firstName.text, lastName: lastName.text, phoneNo: phoneNo.text, email: email.text });
  }

  /** Whether nothing is missing or wrong; else the fields say what. */
  check(): boolean {
    const fields = [this.firstName, this.lastName, this.phoneNo, this.email, this.password];
    for (const field of fields) field.check();
    return !fields.some((field) => field.problem());
  }
}

function wrongWithName(name: string): string {
  if (!name) return MISSING;
  return StringUtil.validateEmojiInput(name) ? 'field_errormessage_unsupportedChar' : '';
}

function wrongWithNumber(phoneNo: string): string {
  if (!phoneNo) return MISSING;
  return phoneNo.length < SHORTEST_NUMBER ? 'register_invalidphone' : '';
}

function wrongWithEmail(email: string): string {
  if (!email) return MISSING;
  return StringUtil.validateEmail(email) ? '' : 'editemail_invalidEmailError';
}

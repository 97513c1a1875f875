import { leftToRight } from './left-to-right';

/** "a******n@trevik.example" */
export function getEmailAddressHashed(email: string): string {
  const at = email.indexOf('@');
  return leftToRight(`${email[0]}******${email[at - 1]}${email.slice(at)}`);
}

/** Without the country's dialling code when there is none, or the number is from elsewhere. */
export function getMobileNumberHashed(number: string, diallingCode = ''): string {
  const isForeign = number.startsWith('+') && !number.startsWith(`+${diallingCode}`);
  return leftToRight(`${diallingCode && !isForeign ? `+${diallingCode}` : ''}******${number.slice(-4)}`);
}

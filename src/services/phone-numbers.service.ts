import { inject, Injectable } from '@angular/core';
import { PhoneNumberCheck, UserOperations } from './user-operations.service';

/**
 * Whether a phone number exists in its country. The answer holds the number to keep, or an example of a good one, or the
 * status "500"; nothing when the backend can't tell.
 */
@Injectable({ providedIn: 'root' })
export class PhoneNumbers {
  private readonly operations = inject(UserOperations);

  async validateUserMobileNumber(mobileNo: string, countryCode: string): Promise<PhoneNumberCheck | null> {
    const reply = await this.operations.validateUserMobileNumberOnline(mobileNo, countryCode);
    const { statusCode, formattedNumber, sampleNumber } = reply ?? {};
    const isAnswer = (statusCode === '200' && formattedNumber) || (statusCode === '412' && sampleNumber) || statusCode === '500';
    return isAnswer ? reply : null;
  }

  async validateOtherPhoneNumber(number: string, countryCode: string): Promise<PhoneNumberCheck | null> {
    const reply = await this.operations.validateOtherPhoneNumber(number, countryCode);
    return ['200', '412', '500'].includes(reply?.statusCode) ? reply : null;
  }
}

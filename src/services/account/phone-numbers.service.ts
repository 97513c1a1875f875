import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Failure } from '@app/core/failure';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import * as ApiStatusConstants from '@app/services/backend/api-statuses';
import { PhoneNumberCheck, UserOperations } from '@app/services/backend/user-operations.service';

/**
 * Whether a phone number exists in its country. The answer holds the number to keep, or an example of a good one, or the
 * status "500"; nothing when the backend can't tell.
 */
@Injectable({ providedIn: 'root' })
export class PhoneNumbers {
  private readonly features = inject(FeatureDao);
  private readonly operations = inject(UserOperations);

  /** A mobile number as the backend writes it; nothing where the country has none checked. Fails with "REG10001" for one that can't exist. */
  async formatMobileNo(mobileNo: string, countryCode: string): Promise<string | undefined> {
    if (!(await this.features.findCountryBaseFeatureStatus(AppConstants.FEATURES_MOBILENUMBER_VALIDATION))) return undefined;
    const check = await this.validateUserMobileNumber(mobileNo, countryCode);
    if (check?.formattedNumber) return check.formattedNumber;
    throw new Failure(check?.statusCode === '500' ? ApiStatusConstants.SERVER_ERROR : ApiStatusConstants.DEVREG_MOBILENO_FORMAT, check);
  }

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

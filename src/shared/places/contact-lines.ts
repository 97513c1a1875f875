import { inject } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { OTHER_PHONE_TEL } from '@app/core/constants/address-fields';
import { ContactDetails } from '@app/core/records/contact-details';
import { countryNameOf } from '@app/core/records/country';
import { addressLines, WrittenAddress } from '@app/core/utils/address-lines';
import { CacheService } from '@app/services/country/cache.service';
import { injectColon } from '@app/ui/pipes/colon.pipe';

/** Any of the records that hold an address; they differ in what they call the e-mail address and the first number. */
export type Contact = WrittenAddress &
  ContactDetails &
  Partial<Record<'email' | 'shippingEmail' | 'mobileNo' | 'phoneNo' | 'extNo', string>>;

/** Where somebody is and how to reach them, as it stands below their name. Only a landline has an extension. */
export function injectContactLines(): (contact: Contact) => { lines: string[]; phones: string[] } {
  const cache = inject(CacheService);
  const translate = inject(TranslateService);
  const withColon = injectColon();
  const phone = (number = '', type?: string, extension?: string) =>
    number && type === OTHER_PHONE_TEL && extension
      ? `${number} (${withColon(translate.instant('addressbook_phoneExtension'), extension)})`
      : number;

  return (contact) => {
    const country = cache.getCountryByCode(contact.ctryCd);
    const ctryNm = country ? countryNameOf(country) : contact.ctryNm;
    return {
      lines: [...addressLines({ ...contact, ctryNm }), contact.email || contact.shippingEmail || ''].filter(Boolean),
      phones: [
        phone(contact.mobileNo || contact.phoneNo, contact.phoneType, contact.extension || contact.extNo),
        phone(contact.phoneNoOther, contact.phoneNoOtherType, contact.phoneNoOtherExtension),
      ].filter(Boolean),
    };
  };
}

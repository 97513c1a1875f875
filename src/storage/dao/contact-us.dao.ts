import { Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import * as SyncModules from '@app/core/constants/sync-module-names';
import { ContactUsDetail } from '@app/core/records/contact-us-detail';
import { ReferenceDao } from '../reference.dao';
import { CONTACT_US } from '../schema/reference-tables';

/** A contact as the backend sends it. */
export type ContactUsEntry = Omit<ContactUsDetail, 'chatTeamName' | 'chatPhoneNumber'> & { chatTeam?: string };

type StoredContact = Omit<ContactUsDetail, '_id' | 'phoneNumbers' | 'emails'> & {
  id: string;
  phoneNumbers?: string;
  emails?: string;
  chatTeam?: string;
};

/** How to reach the carrier in each country. */
@Injectable({ providedIn: 'root' })
export class ContactUsDao extends ReferenceDao {
  /** Replaces the contacts of all countries. */
  replaceAll(contacts: readonly ContactUsEntry[]): Promise<'success'> {
    return this.replaceRows(CONTACT_US, contacts.map(toRow));
  }

  /** One contact for each category, in the order that the backend gives them. */
  getContactUsDetails(countryCd: string): Promise<ContactUsDetail[]> {
    return this.contacts('countryCd = ? GROUP BY category ORDER BY CAST(seq AS NUMERIC)', [countryCd]);
  }

  getContactUsDetailsGeneralShipping(countryCd: string): Promise<ContactUsDetail[]> {
    return this.contacts('countryCd = ? AND category = ? COLLATE NOCASE', [countryCd, AppConstants.CONTACTUS_GENERAL_SHIPPING]);
  }

  /** The contacts that have a chat team; without a name, every team of the country. */
  async getContactUsDetailsChat(countryCd: string, chatTeamName = ''): Promise<ContactUsDetail[]> {
    const contacts = await this.contacts(`countryCd = ?1 AND chatTeam <> '' AND ?2 IN ('', chatTeam) ORDER BY rowid`, [
      countryCd,
      chatTeamName,
    ]);
    return contacts.map((contact) => ({ ...contact, chatPhoneNumber: contact.phoneNumbers[0]?.phoneNumber }));
  }

  private async contacts(condition: string, values: readonly string[]): Promise<ContactUsDetail[]> {
    const rows = await this.recordsOf<StoredContact>(SyncModules.CONTACTUS, `SELECT * FROM TBL_CONTACTUS WHERE ${condition}`, values);
    return rows.map(({ id, chatTeam, phoneNumbers = '[]', emails = '[]', ...contact }) => ({
      ...contact,
      _id: id,
      chatTeamName: chatTeam,
      phoneNumbers: JSON.parse(phoneNumbers) as ContactUsDetail['phoneNumbers'],
      emails: JSON.parse(emails) as ContactUsDetail['emails'],
    }));
  }
}

function toRow({ _id, phoneNumbers, emails, ...contact }: ContactUsEntry) {
  return { ...contact, id: _id, phoneNumbers: JSON.stringify(phoneNumbers ?? []), emails: JSON.stringify(emails ?? []) };
}

import { inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { UserAddress } from '@app/core/records/user-address';
import { KeptList } from '@app/platform/stores/kept-list';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { plainText } from '@app/services/backend/sent';
import { fingerprint } from '@app/services/session/crypto-util';

const MOST_KEPT = 10;

/** New addresses that got no answer. Sent again, such an address may become two entries, the other one only minutes later. */
@Injectable({ providedIn: 'root' })
export class SentAddresses {
  private readonly kept = new KeptList<string>(inject(KeyValueStore), 'SENT_ADDRESSES', inject(Globals).currentUser);

  async keep(fields: Partial<UserAddress>): Promise<void> {
    const content = await contentOf(fields);
    await this.kept.change((all) => [...all.filter((other) => other !== content), content].slice(-MOST_KEPT));
  }

  /** The entries that are another one once more. The default address isn't among them. */
  async doublesIn(book: readonly UserAddress[], fieldsOf: (entry: UserAddress) => Partial<UserAddress>): Promise<UserAddress[]> {
    const sent = await this.kept.read();
    if (!sent.length) return [];
    const contents = await Promise.all(book.map((entry) => contentOf(fieldsOf(entry))));
    return book.filter((entry, index) => {
      const same = book.filter((_, other) => contents[other] === contents[index]);
      return sent.includes(contents[index]) && entry !== (same.find(({ isDefault }) => isDefault === 'Y') ?? same[0]);
    });
  }
}

const contentOf = (fields: Partial<UserAddress>): Promise<string> =>
  fingerprint(Object.values({ ...fields, isDefault: '' }).map((value) => plainText(String(value ?? ''))));

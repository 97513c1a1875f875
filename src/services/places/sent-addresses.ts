import { inject, Injectable } from '@angular/core';
import { INDICATOR_YES } from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { UserAddress } from '@app/core/records/user-address';
import { KeptList } from '@app/platform/stores/kept-list';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { plainText } from '@app/services/backend/sent';
import { fingerprint } from '@app/services/session/crypto-util';

/** By which an entry is told from all others. */
const KNOWN_BY = ['isMyAddress', 'nickName', 'addLn1', 'addLn2', 'addLn3', 'postCd', 'ctyNm', 'ctryCd'] as const;

const identity = (address: UserAddress): string[] => {
  const fields = address.isMyAddress === INDICATOR_YES ? KNOWN_BY : ([...KNOWN_BY, 'name'] as const);
  return fields.map((field) => plainText(address[field]));
};

/** Whether the backend has made the entry of that address. */
export const isOf = (entry: UserAddress, address: UserAddress): boolean => String(identity(entry)) === String(identity(address));

const MOST_KEPT = 10;

/** New addresses that got no answer. Sent again, such an address may become two entries, the other one only minutes later. */
@Injectable({ providedIn: 'root' })
export class SentAddresses {
  private readonly kept = new KeptList<string>(inject(KeyValueStore), 'SENT_ADDRESSES', inject(Globals).currentUser);

  async keep(address: UserAddress): Promise<void> {
    const mark = await fingerprint(identity(address));
    await this.kept.change((all) => [...all.filter((other) => other !== mark), mark].slice(-MOST_KEPT));
  }

  /** The entries that are another one once more, in all the given fields. The default address isn't among them. */
  async doublesIn(book: readonly UserAddress[], fieldsOf: (entry: UserAddress) => Partial<UserAddress>): Promise<UserAddress[]> {
    const sent = await this.kept.read();
    if (!sent.length) return [];
    const marks = await Promise.all(book.map((entry) => fingerprint(identity(entry))));
    const contents = book.map((entry) => JSON.stringify({ ...fieldsOf(entry), isDefault: '' }));
    return book.filter((entry, index) => {
      const same = book.filter((_, other) => contents[other] === contents[index]);
      return sent.includes(marks[index]) && entry !== (same.find(({ isDefault }) => isDefault === INDICATOR_YES) ?? same[0]);
    });
  }
}

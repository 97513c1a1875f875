/*
 * Narrows and orders address book entries. Each function returns a new array and leaves the given
 * one as it was, so they can be chained on the value of a signal.
 */
import { UserAddress } from '@app/core/records/user-address';
import { Favourites } from '@app/ui/navigation/screens/address.screens';

const SEARCHED = ['nickName', 'addLn1', 'addLn2', 'addLn3', 'ctyNm', 'sbNm', 'postCd'] as const;
const MARKS = { from: 'isFavouriteFrom', to: 'isFavouriteTo' } as const;

/**
 * An entry without isMyAddress counts as a contact.
 */
export function contactsIn(entries: readonly UserAddress[], list: Favourites): UserAddress[] {
  return entries.filter((entry) => entry.isMyAddress !== 'Y' && (list === 'all' || entry[MARKS[list]] === 'Y'));
}

/** The entries whose nickname or address holds the text, in any letter case. */
export function holding(entries: readonly UserAddress[], text: string): UserAddress[] {
  // An empty text is part of every string, so it keeps all entries.
  return entries.filter((entry) => SEARCHED.some((name) => (entry[name] ?? '').toUpperCase().includes(text.toUpperCase())));
}

/** The default address first, the others by nickname. */
export function sortUserAddress(entries: readonly UserAddress[]): UserAddress[] {
  // An empty string isn't a valid locale and would throw; undefined picks the default one.
  const { compare } = new Intl.Collator(document.documentElement.lang || undefined);
  // The default address ranks 0 and the others 1, so nicknames only decide between equal ranks.
  const rank = ({ isDefault }: UserAddress) => Number(isDefault !== 'Y');
  return entries.toSorted((a, b) => rank(a) - rank(b) || compare(a.nickName ?? '', b.nickName ?? ''));
}

import { computed, inject, resource, Signal } from '@angular/core';
import { ADDRESS_STATE } from '@app/core/constants/address-fields';
import { Globals } from '@app/core/globals/globals';
import { AddressSettingsDao } from '@app/storage/dao/address-settings.dao';

/** Whether the user's country writes the state before the postcode; no until its rules are read, or when they can't be. */
export function injectShowState(): Signal<boolean> {
  const addressSettings = inject(AddressSettingsDao);
  const rules = resource({
    params: inject(Globals).countryCd,
    loader: ({ params: countryCd }) => addressSettings.getAddressSettings(countryCd).catch(() => []),
    defaultValue: [],
  });
  return computed(() => rules.value().some(({ name, visible }) => name === ADDRESS_STATE && visible === 'Y'));
}

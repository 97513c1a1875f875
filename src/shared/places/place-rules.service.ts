import { inject, Injectable } from '@angular/core';
import { ADDRESS_POSTALCODE, ADDRESS_PROVINCE, ADDRESS_STATE, ADDRESS_SUBURB, ADDRESS_ZIP } from '@app/core/constants/address-fields';
import { COUNTRYSETTINGS_TRNASLITERATION_SERVICE, COUNTRYSETTINGS_ULVO_NON_ASCII_INPUT } from '@app/core/country-settings/setting-names';
import { Globals } from '@app/core/globals/globals';
import { patiently } from '@app/core/look-up';
import { AddressSetting } from '@app/core/records/address-setting';
import { PostcodeFormat } from '@app/core/records/postcode-format';
import { CommonService } from '@app/services/country/common.service';
import { AddressSettingsDao } from '@app/storage/dao/address-settings.dao';
import { CountryDao } from '@app/storage/dao/country.dao';
import { ownCharacters } from './characters';
import { PlaceField } from './place';

export type Need = 'hidden' | 'optional' | 'mandatory';

/** Picks the settings that count, where a country has some for one way of shipping only. */
export type SettingFilter = (setting: AddressSetting) => boolean;

/** How a country writes its places. */
export interface PlaceRules {
  countryCd: string;
  needs: Record<PlaceField, Need>;
  /** Label keys of what the country calls its postcodes; it may have both names. */
  postcodeLabels: string[];
  formats: readonly PostcodeFormat[];
}

export function needOf(setting: AddressSetting | undefined): Need {
  if (setting?.visible !== 'Y') return 'hidden';
  return setting.mandatory === 'Y' ? 'mandatory' : 'optional';
}

/** A field that the settings don't name is hidden, but for the city. Of two settings for one field the later counts. */
export function placeRulesOf(countryCd: string, settings: readonly AddressSetting[], formats: readonly PostcodeFormat[]): PlaceRules {
  const need = (name: string) => needOf(settings.findLast((each) => each.name === name));
  const postcodes = Object.entries({ newAddress_postal: need(ADDRESS_POSTALCODE), newAddress_zip: need(ADDRESS_ZIP) });
  const shown = postcodes.filter(([, each]) => each !== 'hidden');
  const [, postCode] = shown.find(([, each]) => each === 'mandatory') ?? shown[0] ?? postcodes[0];
  return {
    countryCd,
    needs: { postCode, city: 'mandatory', suburb: need(ADDRESS_SUBURB), state: need(ADDRESS_STATE), province: need(ADDRESS_PROVINCE) },
    postcodeLabels: shown.map(([label]) => label),
    formats,
  };
}

/** A state or province that may be left out is free text; every other field that shows is known to the reference data. */
export function isLookedUp(field: PlaceField, { needs }: PlaceRules): boolean {
  return field === 'state' || field === 'province' ? needs[field] === 'mandatory' : needs[field] !== 'hidden';
}

/** Reads what countries ask of a place. What can't be read counts as not set. */
@Injectable({ providedIn: 'root' })
export class PlaceRulesService {
  private readonly addressSettings = inject(AddressSettingsDao);
  private readonly common = inject(CommonService);
  private readonly countries = inject(CountryDao);
  private readonly globals = inject(Globals);

  async rulesOf(countryCd: string, applies: SettingFilter = () => true): Promise<PlaceRules> {
    const [settings, formats] = await Promise.all([
      this.addressSettings.getAddressSettings(countryCd).catch(asNone),
      this.countries.getPostCodeFormatCtryDetails(countryCd).catch(asNone),
    ]);
    return placeRulesOf(countryCd, settings.filter(applies), formats);
  }

  /** The characters of the user's country, if places may be written in its own script. */
  usersCharacters(): RegExp | undefined {
    const { transliterationService, ULVONonASCIIInput } = this.globals.generalSettings();
    return transliterationService === 'Y' ? ownCharacters(ULVONonASCIIInput) : undefined;
  }

  /** The characters of a country whose places may be written in its own script; nothing for any other. Fails without an answer. */
  async charactersOf(countryCd: string): Promise<RegExp | undefined> {
    const settings = await patiently(() => this.common.getCountrySettingsOnline(countryCd));
    const valueOf = (name: string) => settings?.find((each) => each.name === name)?.value;
    return valueOf(COUNTRYSETTINGS_TRNASLITERATION_SERVICE) === 'Y'
      ? ownCharacters(valueOf(COUNTRYSETTINGS_ULVO_NON_ASCII_INPUT))
      : undefined;
  }
}

function asNone(error: unknown): never[] {
  console.error("A country's rules for places were not read", error);
  return [];
}

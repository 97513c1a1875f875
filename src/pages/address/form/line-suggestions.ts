import { computed, inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ADDRESS_SETTING_ULVO } from '@app/core/constants/address-fields';
import { Globals } from '@app/core/globals/globals';
import { FAILED, lookUp, patiently } from '@app/core/look-up';
import { UlvoService } from '@app/services/places/ulvo.service';
import { freeTextCharacters, validateInputEntry } from '@app/shared/places/characters';
import { IN_ADDRESS } from '@app/shared/places/place-uses';
import { postcodeToKeep } from '@app/shared/places/postcodes';
import { Suggestion } from '@app/shared/places/suggesting-field.component';
import { Suggestions } from '@app/shared/places/suggestions';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { AddressAnalytics } from './address-analytics';
import { AddressForm } from './address-form';
import { region } from './address-values';

/** What the details of a suggested address are asked for with. */
export type UlvoSuggestion = Parameters<UlvoService['getULVODetailsPostalLookup']>[0];

const SHORTEST = 3;

/** Whole addresses for what is typed on the first line. */
@Injectable()
export class LineSuggestions {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(AddressAnalytics);
  private readonly form = inject(AddressForm);
  private readonly globals = inject(Globals);
  private readonly translate = inject(TranslateService);
  private readonly ulvo = inject(UlvoService);
  private readonly search = new Suggestions<Suggestion<UlvoSuggestion>>();

  readonly ULVOEnabled = this.globals.generalSettings().addressService?.replace(/\s/g, '').toUpperCase() === ADDRESS_SETTING_ULVO;
  readonly busy = this.search.busy;

  /** The last row, which has no address, keeps the line as it is typed. It is the only one when the search has failed. */
  readonly rows = computed<Suggestion<UlvoSuggestion | undefined>[]>(() => {
    const found = this.search.found();
    return found ? [...found.list, { text: this.translate.instant('ulvo_errorMsgAddress'), icon: 'edit', value: undefined }] : [];
  });

  lookUpAddress(text: string): void {
    const allowed = freeTextCharacters(this.globals.generalSettings().ULVONonASCIIInput);
    if (text.length < SHORTEST || !validateInputEntry(text, allowed)) return this.clear();
    this.search.ask(text, IN_ADDRESS.pause, async () => {
      const [search, ...found] = await this.ulvo.getULVOSuggestionPostalLookup(text, this.form.ctryCd());
      if (!search) return [];
      const { Id, TID } = search;
      return found.map(({ AddrDsc, PrvdrID, PrvdrAddrID }) => ({
        text: AddrDsc,
        value: { prvdrID: PrvdrID, prvdrAddrID: PrvdrAddrID, Id, TID },
      }));
    });
  }

  async locationTapped(suggestion: UlvoSuggestion | undefined): Promise<void> {
    this.clear();
    if (!suggestion) return;
    this.analytics.pickedSuggestion();
    await this.form.waitFor(this.fillFrom(suggestion));
  }

  clear(): void {
    this.search.clear();
  }

  private async fillFrom(suggestion: UlvoSuggestion): Promise<void> {
    const { form } = this;
    const [countryCd, typed] = [form.ctryCd(), form.model().addressLine1.trim()];
    const details = await lookUp(patiently(() => this.ulvo.getULVODetailsPostalLookup(suggestion, countryCd)));
    if (countryCd !== form.ctryCd() || typed !== form.model().addressLine1.trim()) return;
    const found = details === FAILED ? undefined : details.at(0);
    if (!found) return this.alerts.showAlertToast('common_serverError');

    const [addressLine1 = '', addressLine2 = '', addressLine3 = ''] = new Set([found[1], found[2], found[3]].filter(Boolean));
    const zip = found.Zip ?? '';
    const postCode = postcodeToKeep(zip, zip, form.place.rules()?.formats ?? []);
    const place = { postCode, city: found.CtyNm ?? '', suburb: '', ...region(found.S ?? '') };
    await form.fill(countryCd, { addressLine1, addressLine2, addressLine3, place });
  }
}

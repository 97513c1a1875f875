import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { CommonService } from '@app/services/country/common.service';
import { CountryChangeService } from '@app/services/country/country-change.service';
import { UserLanguageService } from '@app/services/country/user-language.service';
import { CountryDetection } from './country-detection';
import { inTime } from './in-time';

/** Gives somebody without a country the one where the device is, its language and its rules about the terms. */
@Injectable({ providedIn: 'root' })
export class FirstCountry {
  private readonly common = inject(CommonService);
  private readonly countryChange = inject(CountryChangeService);
  private readonly detection = inject(CountryDetection);
  private readonly globals = inject(Globals);
  private readonly userLanguage = inject(UserLanguageService);
  private guessed?: { countryCd: string; settled: Promise<void> };

  /** Begins with the country of the SIM card, before anybody knows whether the app is offered there. Asks the user nothing. */
  async guess(): Promise<void> {
    const countryCd = await this.detection.simCountry();
    if (!countryCd) return;
    this.globals.setUser({ userCountryCd: countryCd });
    const settled = this.settle(countryCd);
    settled.catch(() => undefined); // `find` tells it
    this.guessed = { countryCd, settled };
  }

  async find(): Promise<void> {
    const countryCd = await this.detection.readSIMInfo();
    const { guessed } = this;
    this.guessed = undefined;
    if (guessed?.countryCd === countryCd) return guessed.settled;
    if (guessed) this.forgetGuess();
    await this.settle(countryCd);
  }

  /** The app isn't offered in that country: neither its language nor its rules may stay. */
  private forgetGuess(): void {
    this.globals.setUser({ userLanguageCode: undefined });
    this.globals.setGeneralSettings({ hideTermsNCondition: AppConstants.INDICATOR_NO });
  }

  private async settle(countryCd: string): Promise<void> {
    const languages = this.userLanguage.fetchLanguages(countryCd);
    // Asked for again when the network is back, and by the next start
    languages.catch(() => {
      if (this.globals.countryCd() === countryCd) this.globals.setUser({ unfinishedMove: 'language and rules' });
    });
    const isKnown = await inTime(Promise.all([languages, this.common.getHideShowTNCContrySettings(countryCd)]));
    if (!isKnown) languages.catch(() => this.countryChange.finishMove()); // the start has gone on without them
  }
}

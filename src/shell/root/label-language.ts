import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { LabelsService } from '@app/services/country/labels.service';
import { NetworkService } from './network.service';

/** Shows the app in the language that was asked for, before any page hears of it. */
@Injectable({ providedIn: 'root' })
export class LabelLanguage {
  constructor() {
    const labels = inject(LabelsService);
    const network = inject(NetworkService);
    inject(Globals).setGeneralSettings({ textDirection: AppConstants.TEXT_DIRECTION_LEFTTORIGHT });
    inject(Events).subscribe(AppConstants.EVENT_CHANGE_LABEL, (languageCd) => {
      labels.setLabelLanguages(languageCd);
      network.init();
    });
  }
}

import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { CommPreference } from '@app/core/records/comm-preference';
import { Indicator } from '@app/core/records/indicator';
import { CommPreferenceDao, InvoraCommPreferenceDao } from '@app/storage/dao/comm-preference.dao';
import { ApiMethodConstants } from '@app/services/backend/api-constants';
import { HttpService } from '@app/services/backend/http.service';
import { confirmed, StatusReply } from '@app/services/backend/status-reply';
import { UserOperations } from '@app/services/backend/user-operations.service';

/** On which channels the user hears of shipments, and, apart from them, of the billing portal. */
@Injectable({ providedIn: 'root' })
export class CommPreferenceService {
  private readonly events = inject(Events);
  private readonly http = inject(HttpService);
  private readonly invoraPreferences = inject(InvoraCommPreferenceDao);
  private readonly preferences = inject(CommPreferenceDao);
  private readonly userOperations = inject(UserOperations);

  getCommPreferenceListDb(): Promise<CommPreference[]> {
    return this.preferences.getCommPreferenceList();
  }

  getInvoraCommPreferenceListDb(): Promise<CommPreference[]> {
    return this.invoraPreferences.getCommPreferenceList();
  }

  /** What comes is kept on the phone before this ends; `null` means that nothing has changed. */
  async getCommPreferenceListOnline(): Promise<CommPreference[] | null> {
    const preferences = await this.userOperations.getCommPreferenceListOnline();
    if (preferences) {
      await this.preferences.saveOrUpdate(preferences);
      this.events.publish(AppConstants.EVENT_RELOAD_COMMPREFS);
    }
    return preferences;
  }

  async getInvoraCommPreferenceListOnline(): Promise<CommPreference[] | null> {
    const preferences = await this.userOperations.getInvoraCommPreferenceListOnline();
    if (preferences) {
      await this.invoraPreferences.saveOrUpdate(preferences);
      this.events.publish(AppConstants.EVENT_RELOAD_INVORACOMMPREFS);
    }
    return preferences;
  }

  /** Nothing changes on the phone unless the backend agrees. */
  async updateCommPreference(commPrefType: string, isActive: Indicator): Promise<void> {
    await this.send(ApiMethodConstants.REGISTRATION_METHOD_UPDATECOMMPREFERENCE, { commPrefType, isActive });
    await this.preferences.updateCommPrefIndicator(commPrefType, isActive);
  }

  async updateInvoraCommPreference(commPrefType: string, isActive: Indicator): Promise<void> {
    await this.send(ApiMethodConstants.REGISTRATION_METHOD_INVORAUPDATECOMMPREFERENCE, { commPrefType, isActive });
    await this.invoraPreferences.updateCommPrefIndicator(commPrefType, isActive);
  }

  private async send(method: string, preference: CommPreference): Promise<void> {
    confirmed(await this.http.request<StatusReply | null>(method, ApiMethodConstants.REGISTRATION_SERVICE, [preference]));
  }
}

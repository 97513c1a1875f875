import { inject, Injectable } from '@angular/core';
import { COMMPREFERENCE, INVORA_COMMPREFERENCE } from '@app/core/constants/sync-module-names';
import { CommPreference } from '@app/core/records/comm-preference';
import { Indicator } from '@app/core/records/indicator';
import { CommPreferenceDao, InvoraCommPreferenceDao } from '@app/storage/dao/comm-preference.dao';
import * as ApiMethodConstants from '@app/services/backend/api-methods';
import { HttpService } from '@app/services/backend/http.service';
import { holds, made } from '@app/services/backend/sent';
import { confirmed, StatusReply } from '@app/services/backend/status-reply';
import { DataSets } from '@app/services/sync/data-sets';
import { DataSyncService } from '@app/services/sync/data-sync.service';

/** On which channels the user hears of shipments, and, apart from them, of the billing portal. */
@Injectable({ providedIn: 'root' })
export class CommPreferenceService {
  private readonly dataSets = inject(DataSets);
  private readonly http = inject(HttpService);
  private readonly invoraPreferences = inject(InvoraCommPreferenceDao);
  private readonly preferences = inject(CommPreferenceDao);
  private readonly sync = inject(DataSyncService);

  getCommPreferenceListDb(): Promise<CommPreference[]> {
    return this.preferences.getCommPreferenceList();
  }

  getInvoraCommPreferenceListDb(): Promise<CommPreference[]> {
    return this.invoraPreferences.getCommPreferenceList();
  }

  /** What the phone holds once the backend has answered. */
  async getCommPreferenceListOnline(): Promise<CommPreference[]> {
    await this.dataSets.refresh(COMMPREFERENCE);
    return this.getCommPreferenceListDb();
  }

  async getInvoraCommPreferenceListOnline(): Promise<CommPreference[]> {
    await this.dataSets.refresh(INVORA_COMMPREFERENCE);
    return this.getInvoraCommPreferenceListDb();
  }

  /** Nothing changes on the phone unless the backend agrees. */
  async updateCommPreference(commPrefType: string, isActive: Indicator): Promise<void> {
    const update = () => this.send(ApiMethodConstants.REGISTRATION_METHOD_UPDATECOMMPREFERENCE, { commPrefType, isActive });
    const isUpdated = async () => isIn(await this.getCommPreferenceListOnline(), { commPrefType, isActive });
    await made(update, isUpdated, () => this.sync.refresh(COMMPREFERENCE));
    await this.preferences.updateCommPrefIndicator(commPrefType, isActive);
  }

  async updateInvoraCommPreference(commPrefType: string, isActive: Indicator): Promise<void> {
    const update = () => this.send(ApiMethodConstants.REGISTRATION_METHOD_INVORAUPDATECOMMPREFERENCE, { commPrefType, isActive });
    const isUpdated = async () => isIn(await this.getInvoraCommPreferenceListOnline(), { commPrefType, isActive });
    await made(update, isUpdated, () => this.sync.refresh(INVORA_COMMPREFERENCE));
    await this.invoraPreferences.updateCommPrefIndicator(commPrefType, isActive);
  }

  private async send(method: string, preference: CommPreference): Promise<void> {
    confirmed(await this.http.request<StatusReply | null>(method, ApiMethodConstants.REGISTRATION_SERVICE, [preference]));
  }
}

const isIn = (preferences: readonly CommPreference[], preference: CommPreference) => preferences.some((each) => holds(each, preference));

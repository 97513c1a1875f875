/*
 * Shows two lists of notification channels, one for shipments and one for bills, and sends a
 * change as soon as a switch is moved. The two switch methods decide whether a question comes
 * first or another channel has to go off, and updatePreferenceStatus does the rest for both. It
 * moves the switch, asks, sends and finally reads the stored channels again, so the screen ends at
 * what is stored whichever way it went.
 */
import { ChangeDetectorRef, Component, computed, inject, resource } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { ADOBE_SUBMODULE_COMM_PREFERENCE } from '@app/core/constants/analytics';
import { ACTION_EDIT_NOTIFICATION_PREFERENCE } from '@app/core/constants/analytics-actions';
import { CTX_SETTINGS_COMM_TYPE, CTX_SETTINGS_COMM_TYPE_STATUS } from '@app/core/constants/analytics-context';
import { EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import { FEATURES_INVORA } from '@app/core/constants/features';
import { COMM_PREF_MOB, COMM_PREF_PSH, COMM_PREF_WAP } from '@app/core/constants/notifications';
import { COMMPREFERENCE, INVORA_COMMPREFERENCE } from '@app/core/constants/sync-module-names';
import { injectListen } from '@app/core/listen';
import { toIndicator } from '@app/core/records/indicator';
import { CommPreferenceService } from '@app/services/account/comm-preference.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CardComponent } from '@app/ui/parts/card.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { SwitchRowComponent } from '@app/ui/parts/switch-row.component';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';
import { ChannelList } from './channel-list';

type Warning = readonly [header: string, message: string];

const LAST_CHANNEL_OFF: Warning = ['comm_pref_alert_pushNoPrefSelected', 'comm_pref_alert_pushNoPrefSelected_alert'];
const PUSH_OFF: Warning = ['comm_pref_alert_title', 'comm_pref_alert_pushContent'];
const BILLING_PUSH_OFF: Warning = ['comm_pref_alert_title', 'comm_pref_alert_pushContent_invora'];

/** Both go to the mobile number, so switching one on switches the other off. */
const PARTNERS: Partial<Record<string, string>> = { [COMM_PREF_WAP]: COMM_PREF_MOB, [COMM_PREF_MOB]: COMM_PREF_WAP };

/** Switches the channels on which the user hears of shipments and of bills. Each change is sent at once. */
@Component({
  selector: 'app-comm-preference',
  imports: [ButtonComponent, CardComponent, IonContent, PageHeaderComponent, PendingComponent, SwitchRowComponent, TranslatePipe],
  templateUrl: './comm-preference.page.html',
})
export class CommPreferencePage {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectSettingsAnalytics(ADOBE_SUBMODULE_COMM_PREFERENCE);
  private readonly changeDetector = inject(ChangeDetectorRef);
  private readonly features = inject(FeatureDao);
  private readonly service = inject(CommPreferenceService);

  protected readonly overlays = inject(Overlays);
  protected readonly isInvoraEnabled = resource({ loader: () => this.hasBills() });

  /**
   * Made in a field initializer because ChannelList creates a resource in its constructor, which
   * needs an injection context.
   */
  protected readonly commPrefs = new ChannelList({
    stored: () => this.service.getCommPreferenceListDb(),
    fetch: () => this.service.getCommPreferenceListOnline(),
    update: (channel, isActive) => this.service.updateCommPreference(channel, isActive),
  });
  protected readonly invoraCommPrefs = new ChannelList({
    stored: () => this.service.getInvoraCommPreferenceListDb(),
    // Called only when no channels for bills are stored. In a country without the feature it gives
    // an empty list and spares the request.
    fetch: async () => ((await this.hasBills()) ? this.service.getInvoraCommPreferenceListOnline() : []),
    update: (channel, isActive) => this.service.updateInvoraCommPreference(channel, isActive),
  });
  /**
   * False while the channels are loading or have failed to load, as rows is empty then.
   */
  protected readonly hasPush = computed(() => this.commPrefs.rows.some(({ isInfo }) => isInfo));

  constructor() {
    this.analytics.opened();
    // A finished sync names its modules, and only the lists among them are read again, from
    // storage and without a request.
    injectListen()(EVENT_SYNCH_COMPLETE, async (modules) => {
      if (modules.includes(COMMPREFERENCE)) await this.commPrefs.readAgain();
      if (modules.includes(INVORA_COMMPREFERENCE)) await this.invoraCommPrefs.readAgain();
    });
  }

  protected switchShipmentChannel(channel: string, isOn: boolean): Promise<void> {
    // Goes by what is stored as active, not by how the switches stand, so a switch that was moved
    // but not yet sent doesn't count.
    const others = this.commPrefs.active.filter((other) => other !== channel);
    // With EML and MOB on, switching on WAP finds MOB as its partner and displaces it. With EML
    // alone nothing is displaced, and one update is sent.
    if (isOn)
      return this.updatePreferenceStatus(this.commPrefs, channel, isOn, { displaced: others.find((other) => other === PARTNERS[channel]) });
    const ofPush = channel === COMM_PREF_PSH ? PUSH_OFF : undefined;
    // The last channel comes before push: with only PSH on, switching it off warns that no channel
    // is left. With EML and PSH on, PSH gets the push warning, and EML goes off without a
    // question.
    return this.updatePreferenceStatus(this.commPrefs, channel, isOn, { warning: others.length ? ofPush : LAST_CHANNEL_OFF });
  }

  protected switchBillingChannel(channel: string, isOn: boolean): Promise<void> {
    // For bills only switching push off is asked about. There is no warning for the last channel,
    // and no partner is switched off.
    const warning = !isOn && channel === COMM_PREF_PSH ? BILLING_PUSH_OFF : undefined;
    return this.updatePreferenceStatus(this.invoraCommPrefs, channel, isOn, { warning });
  }

  private async updatePreferenceStatus(
    list: ChannelList,
    channel: string,
    isOn: boolean,
    { warning, displaced }: { warning?: Warning; displaced?: string },
  ): Promise<void> {
    // Moves the switch before the question and the request, so the tap has an effect at once.
    list.show(channel, isOn);
    // Render now: a switch that is put back before the next frame would stay where the user moved it.
    this.changeDetector.detectChanges();
    // Comes before the question, so it reports the tap itself, including one that the user then
    // cancels.
    this.analytics.trackAction(ACTION_EDIT_NOTIFICATION_PREFERENCE, {
      [CTX_SETTINGS_COMM_TYPE]: channel,
      [CTX_SETTINGS_COMM_TYPE_STATUS]: toIndicator(isOn),
    });
    try {
      // Even this early return passes through finally, which is what puts the switch back after a
      // no.
      if (warning && !(await this.alerts.confirm(...warning, 'common_labelCancel', 'rates_confirm'))) return;
      await this.alerts.while(async () => {
        // The wanted channel goes first. If that throws, the displaced one isn't touched, and the
        // user still hears on it.
        await list.send(channel, isOn);
        if (displaced) await list.send(displaced, false);
      });
    } catch (error) {
      // Not awaited, so the switches are read again without waiting for the message to be
      // dismissed.
      void this.alerts.showSystemError('CommPreferencePage', 'CommPreferencePage:updatePreferenceStatus()', error);
    } finally {
      // Needed after success too: show moved only the tapped switch, so that of a displaced
      // partner goes off here.
      await list.readAgain();
    }
  }

  /**
   * Asked by the page for isInvoraEnabled and again by fetch, so fetching doesn't depend on that
   * resource having loaded.
   */
  private hasBills(): Promise<boolean> {
    return this.features.findCountryBaseFeatureStatus(FEATURES_INVORA);
  }
}

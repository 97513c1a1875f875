/*
 * Takes a tap through a fixed order of checks: network, a fresh availability, consent, and only
 * then the chat page. A missing network or agent ends in an alert built from the team's phone
 * number and hours, and a refused consent ends silently. It works on the team object that the
 * button shows, so an answer fetched here also updates the button. Chat and alert are each
 * recorded just before they open.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ADOBE_MODULE_CHAT, ADOBE_SUBMODULE_CHAT_BUTTON } from '@app/core/constants/analytics';
import { ACTION_OPEN_CHAT } from '@app/core/constants/analytics-actions';
import { CTX_CHAT_CATEGORY, CTX_CHAT_RESULT, CTX_CHAT_RESULT_OPTIONS, CTX_DATA_NAVIGATE_FROM } from '@app/core/constants/analytics-context';
import { HAS_TXT_CUSTOMER } from '@app/core/constants/chat';
import { HAS_TXT_CS, HAS_TXT_ESS, HAS_TXT_TECHNICAL } from '@app/core/constants/contact';
import { FEATURES_CHAT } from '@app/core/constants/features';
import { escapeMarkup } from '@app/core/utils/escape-markup';
import { NetworkState } from '@app/platform/network-state';
import { ConsentUtils } from '@app/shared/consent/consent-utils';
import { CrashLog } from '@app/telemetry/crash-log';
import { injectPageAnalytics } from '@app/telemetry/page-analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { ChatTeam } from './chat-team';
import { ChatTeams } from './chat-teams';

const NO_AGENT = 'chat_agent_notavailable_tappable';
/** How the labels for "out of hours" name a team, where that isn't its code. */
const TEAM_WORDS: Partial<Record<string, string>> = { [HAS_TXT_CS]: HAS_TXT_CUSTOMER, [HAS_TXT_ESS]: HAS_TXT_TECHNICAL };

/** What a tap on a chat team leads to: the chat, or a message that says when and how the team can be reached. */
@Injectable()
export class ChatOpener {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = injectPageAnalytics(ADOBE_MODULE_CHAT, ADOBE_SUBMODULE_CHAT_BUTTON);
  private readonly consent = inject(ConsentUtils);
  private readonly crashLog = inject(CrashLog);
  private readonly network = inject(NetworkState);
  private readonly overlays = inject(Overlays);
  private readonly teams = inject(ChatTeams);
  private readonly translate = inject(TranslateService);

  /** Ends when the chat or the message has closed. */
  async openChat(team: ChatTeam, moduleCode = '', wayBill = ''): Promise<void> {
    // The message then rests on the last answer received while there was a connection.
    if (!this.network.online()) return this.tellUnavailable(team, moduleCode);
    try {
      await this.alerts.while(() => this.teams.checkAgentAvailability(team));
    } catch (error) {
      // Reached, for one, when the country has no address to ask; a failed request is already
      // logged and swallowed by the check. The decision below then uses the availability the team
      // last had.
      this.crashLog.logError('ChatButton', 'Chat Button:openChat()checkAvailability', error);
    }
    if (!team.canChat()) return this.tellUnavailable(team, moduleCode);
    if (!(await this.consent.validateAndTriggerUserConsent(FEATURES_CHAT))) return;
    const { identifier, localeCode, serviceTime, phoneNumber } = team;
    this.track(team, moduleCode, CTX_CHAT_RESULT_OPTIONS.ONLINE);
    await this.overlays.page('chat', { identifier, localeCode, serviceTime, phoneNumber, wayBill });
  }

  private tellUnavailable(team: ChatTeam, moduleCode: string): Promise<void> {
    const number = team.phoneNumber ?? '';
    // Without a number the link stays an empty string. Blanks are dropped for the address only, so
    // "12 34" dials 1234 and is shown as written.
    const link = number && `<a dir="ltr" href="tel:${encodeURI(number.replaceAll(' ', ''))}">${escapeMarkup(number)}</a>`;
    // The values go in through functions, because in a replacement string a "$&" would be read as
    // a pattern. The hours are escaped before their commas become line breaks, or the breaks would
    // be escaped as well.
    const markup = this.translate
      .instant(this.unavailableLabel(team))
      .replaceAll('{phoneNumber}', () => link)
      .replaceAll('{workingHoursAll}', () => escapeMarkup(team.serviceTime).replaceAll(',', '<br/>'));
    this.track(team, moduleCode, CTX_CHAT_RESULT_OPTIONS.OFFLINE);
    return this.alerts.showAlert('common_liveChatOffline', { markup });
  }

  private unavailableLabel({ availability, chatTeamName }: ChatTeam): string {
    // A free team gets here when the device is offline but the last answer said free.
    if (availability() === 'busy' || availability() === 'free') return NO_AGENT;
    const code = chatTeamName.toLowerCase();
    const label = `chat_outOfWorkingHour_${TEAM_WORDS[code] ?? code}`;
    // instant() hands back the key when there is no text for it, so a team without a label of its
    // own gets the general message.
    return this.translate.instant(label) === label ? NO_AGENT : label;
  }

  private track({ chatTeamName }: ChatTeam, moduleCode: string, result: string): void {
    this.analytics.trackAction(ACTION_OPEN_CHAT, {
      [CTX_DATA_NAVIGATE_FROM]: moduleCode,
      [CTX_CHAT_RESULT]: result,
      [CTX_CHAT_CATEGORY]: chatTeamName,
    });
  }
}

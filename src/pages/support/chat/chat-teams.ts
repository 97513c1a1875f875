/*
 * Builds the list of teams from a country setting, joins them with their contact records and asks
 * for their availability at once and then every minute. A new start replaces the one before it:
 * the Latest token marks a pending start as outdated, and the old polls stop before new ones
 * begin. The list is published after phone numbers and hours are filled in, because those are
 * plain fields and only the availability is a signal. ChatOpener calls the same check at a tap.
 */
import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import * as Chat from '@app/core/constants/chat';
import { FEATURES_CHAT } from '@app/core/constants/features';
import { COUNTRYSETTINGS_CHAT_MODULES } from '@app/core/country-settings/setting-names';
import { Failure } from '@app/core/failure';
import { Globals } from '@app/core/globals/globals';
import { patiently } from '@app/core/look-up';
import { Latest } from '@app/core/latest';
import { ContactUsDetail } from '@app/core/records/contact-us-detail';
import { Scheduler } from '@app/core/scheduler';
import { CommonService } from '@app/services/country/common.service';
import { ContactUsDao } from '@app/storage/dao/contact-us.dao';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { CrashLog } from '@app/telemetry/crash-log';
import { WorkingHoursUtil } from '../working-hours-util';
import { asCode, Availability, ChatTeam, teamsIn } from './chat-team';

const POLL_EVERY = 60_000;

/** The teams of one chat button, and the polls that keep their availability fresh. */
@Injectable()
export class ChatTeams {
  private readonly common = inject(CommonService);
  private readonly contacts = inject(ContactUsDao);
  private readonly crashLog = inject(CrashLog);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly hours = inject(WorkingHoursUtil);
  private readonly latest = new Latest();
  private readonly polls = new Scheduler();

  readonly all = signal<readonly ChatTeam[]>([]);

  constructor() {
    // Outdates a start that is still waiting, which would otherwise set up polls for a button that
    // is gone.
    inject(DestroyRef).onDestroy(() => this.latest.next());
  }

  /** Begins anew, with new teams: a late answer reaches only a former one, which isn't shown any more. */
  async initializeChat(moduleCode = '', chatTeamName = ''): Promise<void> {
    const call = this.latest.next();
    this.polls.stopAll();
    this.all.set([]);
    const teams = await patiently(() => this.findTeams(moduleCode, asCode(chatTeamName))).catch(() => []);
    if (!teams.length) return;
    const contacts = await this.contacts.getContactUsDetailsChat(this.globals.countryCd()).catch(() => []);
    // Checked after the last wait: from here on everything runs in one go, so no newer start can
    // come between.
    if (call.aborted) return;
    for (const team of teams) {
      // Of several contacts for a team the last one counts. A team with none is still listed but
      // not polled, so it stays unknown until a tap asks.
      const contact = contacts.findLast((each) => each.chatTeamName === team.chatTeamName);
      if (!contact) continue;
      team.phoneNumber = contact.chatPhoneNumber;
      team.workingHoursAllDay = this.hoursOf(contact);
      this.startAgentAvailabilityScheduler(team);
    }
    this.all.set(teams);
  }

  /** Without an answer the team stays as it was. Fails only when the country has no address to ask. */
  async checkAgentAvailability(team: ChatTeam): Promise<void> {
    const address = this.globals.generalSettings().jrdAvailabilityRestApi;
    if (!address) throw new Failure('address');
    // "tech team" becomes "tech+team" in the address, while the field keeps its blank for the chat
    // page.
    const launchCode = team.identifier.replaceAll(' ', '+');
    try {
      const { availabilityStatus } = await this.common.getJrdAvailability(address.replaceAll('{launchCode}', () => launchCode));
      team.availability.set(this.availabilityOf(availabilityStatus));
    } catch (error) {
      this.crashLog.logError('Chat Button', 'Chat Button:getJrdAvailability()', error);
    }
  }

  private async findTeams(moduleCode: string, teamCode: string): Promise<ChatTeam[]> {
    const chatModules = this.globals.generalSettings().chatModules || (await this.fetchChatModules());
    if (!chatModules || !moduleCode || !(await this.features.findCountryBaseFeatureStatus(FEATURES_CHAT))) return [];
    const teams = teamsIn(chatModules, moduleCode, this.globals.currentUser().userLanguageCode ?? '');
    // A named team narrows the list to its first match, or to none.
    return teamCode ? teams.filter(({ chatTeamName }) => chatTeamName === teamCode).slice(0, 1) : teams;
  }

  private async fetchChatModules(): Promise<string | undefined> {
    const countryCd = this.globals.countryCd();
    const settings = await this.common.getCountrySettingsOnline(countryCd);
    const chatModules = settings?.find(({ name }) => name === COUNTRYSETTINGS_CHAT_MODULES)?.value;
    // The country may have changed during the request, and these settings would then belong to the
    // former one.
    if (!chatModules || countryCd !== this.globals.countryCd()) return undefined;
    this.globals.setGeneralSettings({ chatModules });
    return chatModules;
  }

  private startAgentAvailabilityScheduler(team: ChatTeam): void {
    // Nobody awaits a poll, so a missing address is caught and logged here rather than left as an
    // unhandled rejection.
    const poll = () =>
      void this.checkAgentAvailability(team).catch((error: unknown) =>
        this.crashLog.logError('ChatButton', 'Chat Button:startAgentAvailabilityScheduler()', error),
      );
    poll();
    this.polls.every(POLL_EVERY, poll);
  }

  private availabilityOf(status?: string): Availability {
    if (status === Chat.JRD_AVAILABILITY_OUTOFBUSINESSHOURS) return 'closed';
    if (status === Chat.JRD_AVAILABILITY_AVAILABLEIMMEDIATELY) return 'free';
    const mayQueue = this.globals.generalSettings().jrdAllowQueuing?.toUpperCase() === 'Y';
    // AVAILABLE counts as free only where queuing is allowed: "y" gives free, "N" gives busy. Any
    // other status that gets this far, or none, is busy too.
    return status === Chat.JRD_AVAILABILITY_AVAILABLE && mayQueue ? 'free' : 'busy';
  }

  private hoursOf(contact: ContactUsDetail): string {
    return this.hours.getWorkingDayText({
      workingDays: contact.workingDays,
      weekdayHours: contact.chatWeekdayHours,
      ownHours: DAYS.map((day) => contact[`chat${day}Hours`]),
    });
  }
}

/**
 * ownHours is a plain list in this order, Monday first. The names also build the keys, as in
 * chatMondayHours, and "as const" lets the compiler check them. The constant stands below the
 * class but is set when the module loads, before hoursOf can run.
 */
const DAYS = ['Monday', 'Tuesday', 'Wednesday', 'Thursday', 'Friday', 'Saturday', 'Sunday'] as const;

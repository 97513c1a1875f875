import { computed, signal } from '@angular/core';
import { CHAT_SEPERATOR_LOCALE, CHAT_SEPERATOR_MODULE, CHAT_SEPERATOR_OTHERSETTINGS } from '@app/core/constants/separators';
import { withoutBlanks } from '../working-hours-util';

/** "busy" is within working hours, with no agent free. */
export type Availability = 'unknown' | 'closed' | 'busy' | 'free';

/** The people who answer chats of one kind, in one language. */
export class ChatTeam {
  readonly availability = signal<Availability>('unknown');
  readonly canChat = computed(() => this.availability() === 'free');
  phoneNumber?: string;
  workingHoursAllDay = ' ';

  constructor(
    readonly chatTeamName: string,
    /** The team's launch code on the chat platform. */
    readonly identifier: string,
    readonly localeCode: string,
  ) {}

  /** The opening hours as the chat takes them, with a comma after each group: "Friday 08:00-18:00,". */
  get serviceTime(): string {
    return this.workingHoursAllDay.replace(/[[\]{}"]/g, '').replace(/(?<=\D):/g, ' ');
  }
}

export const asCode = (text?: string): string => withoutBlanks(text).toUpperCase();

/** The teams that serve a page in a language. An entry of the setting reads "module^team^launch code~language~locale". */
export function teamsIn(chatModules: string, moduleCode: string, languageCd: string): ChatTeam[] {
  return chatModules.split(CHAT_SEPERATOR_MODULE).flatMap((entry) => {
    const [module, team, launch = ''] = entry.split(CHAT_SEPERATOR_OTHERSETTINGS);
    const [identifier, language, locale] = launch.split(CHAT_SEPERATOR_LOCALE);
    const serves = asCode(module) === asCode(moduleCode) && asCode(language) === asCode(languageCd);
    return serves && withoutBlanks(locale) ? new ChatTeam(asCode(team), identifier, withoutBlanks(locale)) : [];
  });
}

import { CHAT_SEPERATOR_MODULE, CHAT_SEPERATOR_OTHERSETTINGS } from '@app/core/constants/app-constants';

const ANY_LANGUAGE = 'ALL';

/** The address for a language among "…^en^https://…|…^ALL^https://…"; nothing when there is none for it. */
export function getURLByLanguageCode(setting: string, languageCode: string): string | undefined {
  const sites = setting.split(CHAT_SEPERATOR_MODULE).map((site) => site.split(CHAT_SEPERATOR_OTHERSETTINGS).slice(-2));
  const site = sites.find(([language]) => language === languageCode) ?? sites.findLast(([language]) => language === ANY_LANGUAGE);
  return site?.[1];
}

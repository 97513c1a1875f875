/*
 * Makes the two contact entries of a home country, one for general shipping and one for technical
 * support. Telephone numbers take the country's dialling code, and contact() adds the hours, which
 * depend on the team. The team codes CS and ESS are also those in chat_modules of
 * country-settings.ts, so rename them in both places.
 */
import { countryName, findCountry, type HomeCountry } from './countries.ts';

/**
 * This word stands where a range of hours would, so test for it before splitting a value into
 * start and end.
 */
const CLOSED = 'CLOSED';
const ALL_DAY = '00:00 - 24:00';

/** How to reach the carrier in a country. The numbers lead to nobody. */
export function contactsOf(countryCd: HomeCountry) {
  const dialling = `+${findCountry(countryCd)?.IntlDlInTelNo}`;
  const website = `https://www.trevik.example/${countryCd.toLowerCase()}`;
  return [
    contact(countryCd, 'GENERAL SHIPPING', 'CS', {
      phoneNumbers: [
        { phoneNumber: `${dialling} 000 000 100`, description: 'CS Hotline' },
        { phoneNumber: `${dialling} 800 000 000`, description: `Toll Free (within ${countryName(countryCd)})` },
        { phoneNumber: `${dialling} 000 000 101`, description: 'Overseas' },
      ],
      emails: [`help.${countryCd.toLowerCase()}@trevik.example`],
      websiteUrl: website,
    }),
    contact(countryCd, 'TECHNICAL SUPPORT', 'ESS', {
      phoneNumbers: [{ phoneNumber: `${dialling} 000 000 200`, description: 'Technical Hotline' }],
      emails: ['app@trevik.example'],
      websiteUrl: '',
    }),
  ];
}

function contact(
  countryCd: string,
  category: string,
  chatTeam: string,
  ways: { phoneNumbers: { phoneNumber: string; description: string }[]; emails: string[]; websiteUrl: string },
) {
  // The team decides order and hours: CS comes first and chats all day, Sundays too, while ESS
  // comes second and has no chat on Sundays.
  return {
    _id: `${countryCd}-${chatTeam}`,
    countryCd,
    category,
    seq: chatTeam === 'CS' ? '1' : '2',
    ...ways,
    workingDays: 'Mon-Sat',
    weekdayOpeningHours: '08:00 - 18:00',
    fridayOpeningHours: '08:00 - 17:00',
    saturdayOpeningHours: chatTeam === 'CS' ? '09:00 - 13:00' : CLOSED,
    sundayOpeningHours: CLOSED,
    publicHoliday: CLOSED,
    chatTeam,
    chatWeekdayHours: chatTeam === 'CS' ? ALL_DAY : '08:00 - 20:00',
    chatSaturdayHours: chatTeam === 'CS' ? ALL_DAY : '09:00 - 13:00',
    chatSundayHours: chatTeam === 'CS' ? ALL_DAY : CLOSED,
  };
}

/** How to reach the carrier in a country, for one category of questions. */
export interface ContactUsDetail {
  _id: string;
  countryCd: string;
  category: string;
  seq?: string;
  phoneNumbers: { phoneNumber: string; description?: string }[];
  emails: string[];
  workingDays?: string;
  weekdayOpeningHours?: string;
  mondayOpeningHours?: string;
  tuesdayOpeningHours?: string;
  wednesdayOpeningHours?: string;
  thursdayOpeningHours?: string;
  fridayOpeningHours?: string;
  saturdayOpeningHours?: string;
  sundayOpeningHours?: string;
  websiteUrl?: string;
  publicHoliday?: string;
  chatTeamName?: string;
  /** Only of a chat contact. */
  chatPhoneNumber?: string;
  chatWeekdayHours?: string;
  chatMondayHours?: string;
  chatTuesdayHours?: string;
  chatWednesdayHours?: string;
  chatThursdayHours?: string;
  chatFridayHours?: string;
  chatSaturdayHours?: string;
  chatSundayHours?: string;
}

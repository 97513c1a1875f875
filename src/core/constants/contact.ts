/**
 * Pairs the texts by which contact details are recognised with the label keys for showing them:
 * kinds of support, phone numbers, the closed mark and weekdays. 'MON', for example, belongs with
 * 'support_lbl_mon'. Only the names link a pair, so a new text needs its label key added by hand.
 */
export const CONTACTUS_GENERAL_SHIPPING = 'GENERAL SHIPPING';
export const CONTACTUS_TECHNICAL_SUPPORT = 'TECHNICAL SUPPORT';
export const CONTACTUS_LBL_GSHIPPING = 'contactus_lbl_genshipping';
export const CONTACTUS_LBL_TSUPPORT = 'contactus_lbl_techsupport';

// What the description of a phone number tells about it.
export const HAS_TXT_TOLL = 'toll';
/**
 * Two letters also occur inside longer words, such as 'topics', which matters to a substring
 * search.
 */
export const HAS_TXT_CS = 'cs';
export const HAS_TXT_ESS = 'ess';
export const HAS_TXT_TECHNICAL = 'technical';
export const HAS_TXT_HOTLINE = 'hotline';
export const HAS_TXT_PHONE = 'phone';
export const HAS_TXT_OVERSEAS = 'overseas';
export const HAS_TXT_INTERNATIONAL = 'international';
export const CONTACTUS_LBL_TOLLFREE = 'contactus_lbl_tollfree';
export const CONTACTUS_LBL_CSHOTLINE = 'contactus_lbl_cshotline';
export const CONTACTUS_LBL_PHONE = 'contactus_lbl_phone';

export const CONTACTUS_CLOSED = 'CLOSED';
export const CONTACTUS_LBL_CLOSE = 'contactus_lbl_closed';
export const CONTACTUS_DISABLED = 'D';

export const CONTACTUS_MON = 'MON';
export const CONTACTUS_TUE = 'TUE';
export const CONTACTUS_WED = 'WED';
export const CONTACTUS_THU = 'THU';
export const CONTACTUS_FRI = 'FRI';
export const CONTACTUS_SAT = 'SAT';
export const CONTACTUS_SUN = 'SUN';
/**
 * Weekday labels begin with 'support_lbl_', the other label keys here with 'contactus_lbl_'.
 */
export const CONTACTUS_LBL_MONDAY = 'support_lbl_mon';
export const CONTACTUS_LBL_TUESDAY = 'support_lbl_tue';
export const CONTACTUS_LBL_WEDNESDAY = 'support_lbl_wed';
export const CONTACTUS_LBL_THURSDAY = 'support_lbl_thu';
export const CONTACTUS_LBL_FRIDAY = 'support_lbl_fri';
export const CONTACTUS_LBL_SATURDAY = 'support_lbl_sat';
export const CONTACTUS_LBL_SUNDAY = 'support_lbl_sun';

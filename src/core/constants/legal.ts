// Accessibility, terms of use, privacy, fraud awareness, dispute resolution, legal notice: the order in which they are shown.
export const LEGALS_TYPE_AC = 'AC';
export const LEGALS_TYPE_TU = 'TU';
export const LEGALS_TYPE_PN = 'PN';
export const LEGALS_TYPE_FA = 'FA';
export const LEGALS_TYPE_DR = 'DR';
export const LEGALS_TYPE_LN = 'LN';

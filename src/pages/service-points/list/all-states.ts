/** The filter's row that stands for every state; it is a label key too. */
export const ALL_STATES = 'common_all';

import { kept } from './state.ts';

export interface InfoAlert {
  message: string;
  seq: string;
}

/** What people of a country see on the home page. */
export const infoAlerts = kept(
  () =>
    new Map<string, InfoAlert[]>([
      [
        'GB',
        [
          { message: 'Snow in Scotland: parcels may arrive a day later.', seq: '1' },
          { message: 'Service points close at 16:00 on bank holidays.', seq: '2' },
        ],
      ],
    ]),
);

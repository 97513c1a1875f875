/*
 * Checks the file's times, escaping and reminder with one event: 10:30 at +01:00 must come out as
 * 09:30 UTC.
 */
import { toICalendar } from './calendar';

describe('an event for the calendar', () => {
  it('keeps its moment and its words', () => {
    const file = toICalendar({
      title: 'Pickup; ready, labelled',
      location: 'Bruxelles\nBelgique',
      start: new Date('2026-01-05T10:30:00+01:00'),
      end: new Date('2026-01-05T12:00:00+01:00'),
      reminders: [30],
    });
    // Only these lines are compared, as UID and DTSTAMP differ with each run.
    expect(file.split('\r\n')).toEqual(
      expect.arrayContaining([
        'DTSTART:20260105T093000Z',
        'DTEND:20260105T110000Z',
        'SUMMARY:Pickup\\; ready\\, labelled',
        'LOCATION:Bruxelles\\nBelgique',
        'TRIGGER:-PT30M',
      ]),
    );
  });
});

/*
 * Passes an event on to the user's calendar. On a phone the plugin opens a prompt that is already
 * filled in; in a browser toICalendar() writes the event as text, which Files opens as an .ics
 * file.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Files } from './media/files';

export interface CalendarEvent {
  title: string;
  location: string;
  start: Date;
  end: Date;
  /** Minutes before the start. */
  reminders: number[];
}

/** Hands events to the user's calendar, where they are looked over and saved. */
@Injectable({ providedIn: 'root' })
export class Calendar {
  private readonly files = inject(Files);

  async add(event: CalendarEvent): Promise<void> {
    if (!Capacitor.isNativePlatform()) {
      return this.files.open(`${event.title}.ics`, new Blob([toICalendar(event)], { type: 'text/calendar' }));
    }
    const { CapacitorCalendar } = await import('@ebarooni/capacitor-calendar');
    // Times go over as milliseconds, and reminders as negative offsets: 30 minutes before becomes
    // -30.
    await CapacitorCalendar.createEventWithPrompt({
      title: event.title,
      location: event.location,
      startDate: event.start.getTime(),
      endDate: event.end.getTime(),
      alerts: event.reminders.map((minutes) => -minutes),
    });
  }
}

/** The event as a file that every calendar reads (RFC 5545). */
export function toICalendar({ title, location, start, end, reminders }: CalendarEvent): string {
  // Line breaks come last; done first, the backslash of their "\n" would itself be escaped.
  const text = (value: string) => value.replace(/[\\;,]/g, '\\$&').replace(/\r?\n/g, '\\n');
  // Turns 2026-01-05T09:30:00.000Z into 20260105T093000Z; the Z stays and marks it as UTC.
  const time = (date: Date) => date.toISOString().replace(/[-:]|\.\d+/g, '');
  const lines = [
    'BEGIN:VCALENDAR',
    'VERSION:2.0',
    'PRODID:-//Trevik//Trevik//EN',
    'BEGIN:VEVENT',
    `UID:${crypto.randomUUID()}`,
    `DTSTAMP:${time(new Date())}`,
    `DTSTART:${time(start)}`,
    `DTEND:${time(end)}`,
    `SUMMARY:${text(title)}`,
    `LOCATION:${text(location)}`,
    ...reminders.flatMap((minutes) => [
      'BEGIN:VALARM',
      'ACTION:DISPLAY',
      `DESCRIPTION:${text(title)}`,
      `TRIGGER:-PT${minutes}M`,
      'END:VALARM',
    ]),
    'END:VEVENT',
    'END:VCALENDAR',
  ];
  // The format wants CRLF after every line, the last one included, so a plain join between lines
  // wouldn't do.
  return lines.map((line) => `${line}\r\n`).join('');
}

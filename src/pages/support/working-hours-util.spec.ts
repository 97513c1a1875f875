import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { WorkingHoursUtil } from './working-hours-util';

describe('opening hours', () => {
  it.each<[string, string, string, Record<number, string>, string]>([
    ['joins the working days', 'Mon - Fri', '8 - 18', { 5: 'S', 6: 'Closed' }, 'mon - fri:8-18,sat:S,sun:closed,'],
    ['splits them at a day with hours of its own', 'mon-fri', 'H', { 3: 'T' }, 'mon - wed:H,thu:T,fri:H,'],
    ['begins the week on Sunday', 'Sun-Thu', 'H', {}, 'sun - thu:H,'],
    ['runs past Sunday', 'Fri-Mon', 'H', { 2: 'H' }, 'fri - mon:H,wed:H,'],
    ['takes in a further day with the same hours', 'Mon-Fri', 'H', { 5: 'H' }, 'mon - sat:H,'],
    ['reads an unknown day as Monday', 'Lun', 'H', {}, 'mon:H,'],
    ['reads three days as the first', 'Tue-Wed-Thu', 'H', {}, 'tue:H,'],
    ['leaves out days without hours', 'Mon-Fri', '', { 1: 'T' }, 'tue:T,'],
  ])('%s', (_, workingDays, weekdayHours, own, expected) => {
    TestBed.configureTestingModule({ providers: [provideTranslateService()] });
    const ownHours = Array.from({ length: 7 }, (_, day) => own[day]);
    const text = TestBed.inject(WorkingHoursUtil).getWorkingDayText({ workingDays, weekdayHours, ownHours });
    expect(text.replace(/(support|contactus)_lbl_/g, '')).toBe(expected);
  });
});

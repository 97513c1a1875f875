/*
 * Checks how a list of country settings ends up in the two records that Globals holds. The tests
 * drive the real conversion table through a Globals on top of a test device, then read members
 * back by name, so they cover the names, the converters and the reset on a change of country
 * together.
 */
import { TestBed } from '@angular/core/testing';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { Globals } from '../globals/globals';
import { COUNTRY_SETTINGS, applyCountrySettings } from './country-settings';

const ROWS = [...COUNTRY_SETTINGS.notificationSettings, ...COUNTRY_SETTINGS.generalSettings];

describe('country settings', () => {
  let device: TestDevice;
  let globals: Globals;

  // The cast lets a null value through, which the record's type rules out but the code under test
  // handles.
  const apply = (settings: Record<string, string | null>, ctryCd = 'BE') =>
    applyCountrySettings(
      globals,
      Object.entries(settings).map(([name, value]) => ({ _id: name, module: '', name, value: value as string })),
      ctryCd,
    );
  const member = (name: string): unknown => ({ ...globals.generalSettings(), ...globals.notificationSettings() })[name as never];

  beforeEach(async () => {
    device = new TestDevice();
    TestBed.configureTestingModule({ providers: [provideTestDevice(device)] });
    globals = TestBed.inject(Globals);
    await globals.initGlobals();
  });

  it('reach a member each, with one write of each record', () => {
    const write = vi.spyOn(device.store, 'set');
    // Distinct numbers show up two text rows that name the same member: the later row overwrites
    // the earlier one, whose check then fails.
    apply(Object.fromEntries(ROWS.map(([name], index) => [name, `${index + 1}`])));

    const held = ROWS.filter(([, name, convert], index) => member(name) === convert(`${index + 1}`));
    // The number of rows in both tables, to be adjusted whenever a row is added or removed.
    expect(held).toHaveLength(155);
    expect(write.mock.calls.map(([key]) => key)).toEqual(['NOTIFICATION_SETTINGS', 'GENERAL_SETTINGS']);
  });

  it.each([
    ['etac_expiry', '15', 15],
    ['etac_expiry', ' 15 minutes', 15],
    ['etac_expiry', '', undefined],
    ['enable_adobe_analytics', 'y', true],
    ['enable_adobe_analytics', 'Yes', false],
    ['api_awb_encryption', 'Y', 'Y'],
    ['api_awb_encryption', 'y', 'N'],
    ['medallia_survey_display_delay', '5000', '5000'],
    ['medallia_survey_display_delay', '', 0],
    ['chat_url', '', ''],
    ['map_type', null, ''],
  ])('%s "%s" is held as %s', (name, value, expected) => {
    apply({ [name]: value });
    expect(member(ROWS.find(([key]) => key === name)![1])).toBe(expected);
  });

  it('of a former country do not stay when the new one sends none', () => {
    globals.setGeneralSettings({ timeOutDelay: 5 });
    apply({ direct_callforbooking: '+32 2 000', chat_url: 'https://chat.example/be', info_notification: 'Y' }, 'BE');

    // Same country again: the phone number isn't sent and stays, while the chat address is
    // replaced.
    apply({ chat_url: 'https://chat.example/new' }, 'BE');
    expect(globals.generalSettings()).toMatchObject({ directCFBPhoneNo: '+32 2 000', chatUrl: 'https://chat.example/new' });

    // Another country: members with a row fall back to their defaults, but timeOutDelay has no row
    // and keeps its 5.
    apply({ map_type: 'google' }, 'NL');
    expect(globals.generalSettings()).toMatchObject({ directCFBPhoneNo: '', chatUrl: undefined, mapType: 'google', timeOutDelay: 5 });
    expect(globals.isInfoNotificationsEnabled()).toBe(false);
  });
});

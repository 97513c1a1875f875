/*
 * Flips switches on the page and checks after each flip that the screen and the simulated backend
 * agree. withChannels sets the shipment channels that are on at the start and hands back flip and
 * expectOn, on which the tests are built. Channels for bills are checked by the request that was
 * sent.
 */
import { annsSettings } from '@app/testing/settings';
import { preferencesOf } from '../../../../carrier/state/preferences';
import { CommPreferencePage } from './comm-preference.page';

/** The page of Ann, who hears of shipments on these channels. */
async function withChannels(...channels: string[]) {
  const settings = await annsSettings();
  const atBackend = preferencesOf(settings.carrier.state, settings.ann, 'shipments');
  // Channels that aren't named are switched off, whatever the backend began with. The page opens
  // afterwards and so loads this state.
  for (const each of atBackend) each.isActive = channels.includes(each.commPrefType) ? 'Y' : 'N';
  const page = await settings.open(CommPreferencePage);
  // Like kept, this follows the order of atBackend, so the channels given to expectOn must be in
  // that order as well.
  const shown = () => atBackend.map((each) => each.commPrefType).filter((channel) => page.input(`comm_pref_desc_${channel}`)?.checked);
  const kept = () => atBackend.filter(({ isActive }) => isActive === 'Y').map((each) => each.commPrefType);
  return {
    ...settings,
    page,
    flip: (channel: string) => page.tap('label', `comm_pref_desc_${channel}`),
    // Polls, because a switch moves before the backend has its change.
    expectOn: (...on: string[]) => vi.waitFor(() => expect([shown(), kept()]).toEqual([on, on])),
  };
}

describe('notification preferences', () => {
  it('has WhatsApp and SMS take each other’s place', async () => {
    const { expectOn, flip } = await withChannels('EML', 'MOB');
    await flip('WAP');
    await expectOn('EML', 'WAP');
    await flip('MOB');
    await expectOn('EML', 'MOB');
  });

  it.each([
    [['EML', 'PSH'], 'comm_pref_alert_pushContent'],
    [['PSH'], 'comm_pref_alert_pushNoPrefSelected_alert'],
  ])('asks before push goes off among %s, and puts the switch back after a no', async (channels, question) => {
    const { confirm, expectOn, flip } = await withChannels(...channels);
    // The first flip is answered with no, the second with yes.
    confirm.mockResolvedValueOnce(false).mockResolvedValueOnce(true);
    await flip('PSH');
    await expectOn(...channels);
    expect(confirm.mock.calls[0][1]).toBe(question);
    await flip('PSH');
    // Push stands last in both rows: EML and PSH leave EML, and PSH alone leaves nothing.
    await expectOn(...channels.slice(0, -1));
  });

  it('puts a switch back and says so when the backend declines', async () => {
    const { alert, expectOn, flip } = await withChannels('EML');
    await flip('FBM');
    await vi.waitFor(() => expect(alert).toHaveBeenCalledOnce());
    await expectOn('EML');
  });

  it('changes the channels for bills apart from those for shipments', async () => {
    const { expectOn, page, sent } = await withChannels('EML');
    // Both cards can have an EML label, so the selector narrows the tap to the one for bills.
    await page.tap('[aria-labelledby=billing-channels] label', 'comm_pref_desc_EML');
    await vi.waitFor(() => expect(sent('updateInvoraUserCommPreferences')).toEqual([[{ commPrefType: 'EML', isActive: 'N' }]]));
    // Looks at the shipment channels only: EML is still on there, although it has just been
    // switched off for bills.
    await expectOn('EML');
  });
});

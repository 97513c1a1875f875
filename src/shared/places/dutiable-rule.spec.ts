/*
 * Checks the customs decision for lanes between five places, then how it recovers from a failed
 * request. The places differ in country, EU membership and service area, which are what the rule
 * goes by.
 */
import { TestBed } from '@angular/core/testing';
import { RatesService } from '@app/services/shipping/rates.service';
import { annsPhone } from '@app/testing/signed-in';
import { DutiableRule, LaneEnd } from './dutiable-rule';

const BRUSSELS: LaneEnd = { ctryCd: 'BE', ctyNm: 'Brussels', zip: '1000', srvACd: 'BRU' };
const MADRID: LaneEnd = { ctryCd: 'ES', ctyNm: 'Madrid', zip: '28001' };
const LAS_PALMAS: LaneEnd = { ctryCd: 'ES', ctyNm: 'Las Palmas', zip: '35001' };
/**
 * Both British ends name a service area, because an empty one is found in any list and would count
 * as Northern Irish.
 */
const LONDON: LaneEnd = { ctryCd: 'GB', ctyNm: 'London', zip: 'EC1A 1BB', srvACd: 'LON' };
const BELFAST: LaneEnd = { ctryCd: 'GB', ctyNm: 'Belfast', zip: 'BT1 1AA', srvACd: 'BFS' };

describe('dutiable rule', () => {
  // Las Palmas shares Madrid's country code, so from Brussels only the status request can tell
  // them apart. "B.S" would match "BFS" as a regular expression; compared as plain text it
  // doesn't, and the lane stays free of duty.
  it.each<[string, LaneEnd, LaneEnd, isDutiable: boolean, intraEU: boolean]>([
    ['within a country', MADRID, LAS_PALMAS, false, false],
    ['within the EU', BRUSSELS, MADRID, false, true],
    ['to a special territory of the EU', BRUSSELS, LAS_PALMAS, true, false],
    ['out of the EU', BRUSSELS, LONDON, true, false],
    ['to Northern Ireland', LONDON, BELFAST, true, false],
    ['from Northern Ireland', BELFAST, LONDON, false, false],
    ['to a service area that would match as a pattern', LONDON, { ...BELFAST, srvACd: 'B.S' }, false, false],
  ])('decides about goods %s', async (_, from, to, isDutiable, intraEUCountriesSelected) => {
    const { globals } = await annsPhone();
    globals.setGeneralSettings({ serviceArea_NI: 'BFS' });

    expect(await TestBed.inject(DutiableRule).decide(from, to)).toEqual({ isDutiable, intraEUCountriesSelected });
  });

  // The call fails once and then works again. The second decision proves that the failure wasn't
  // kept, neither as an empty list of countries nor as a status.
  it.each(['getIntraEUCountries', 'getSplIntraEUStatus'] as const)(
    'does not take a failed %s for an answer, and asks anew next time',
    async (call) => {
      await annsPhone();
      vi.spyOn(TestBed.inject(RatesService), call).mockRejectedValueOnce(new Error('offline'));
      const rule = TestBed.inject(DutiableRule);

      await expect(rule.decide(BRUSSELS, MADRID)).rejects.toThrow('offline');
      expect((await rule.decide(BRUSSELS, MADRID)).isDutiable).toBe(false);
    },
  );
});

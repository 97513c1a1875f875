import { readConsentData } from './consent-data';
import { initLocalDefaultValue, setBoxTitleLocale } from './package';
import { convertDate, getFullAddress, newSchedulePickup } from './schedule-pickup';
import { senderFullAddress, Shipment } from './shipment';

describe('shared records', () => {
  it('writes an address in one line, without gaps for what is missing', () => {
    const shipment: Shipment = { _id: '1', airWayBill: '4410098231', isShipmentToMe: 'Y' };
    expect(senderFullAddress({ ...shipment, senderZip: '1000', senderCtyNm: 'Brussels' })).toBe('1000, Brussels');
    expect(senderFullAddress({ ...shipment, senderAddress1: 'Rue Neuve 1', senderAddress2: 'Box 4,', senderZip: '1000' })).toBe(
      'Rue Neuve 1, Box 4,1000',
    );
    expect(getFullAddress(newSchedulePickup({ addLn2: 'Box 4', ctyNm: 'Brussels' }), 'Belgium')).toBe('Box 4, Brussels, Belgium');
  });

  it('takes over from a stored pickup only what is filled', () => {
    const pickup = newSchedulePickup({ noPieces: 0, puRemarks: null, puDate: convertDate('05/01/2026'), bookingNo: 'PRG1' });
    expect(pickup).toMatchObject({ noPieces: 0, puRemarks: '', puDate: '2026-01-05', bookingNo: 'PRG1' });
  });

  it('titles a package in the language of the user, else in English', () => {
    const box = { ...initLocalDefaultValue('my'), box_title: '{"en":"Box","fr":"Boîte"}' };
    const title = (language: string, given?: string) => setBoxTitleLocale(box, language, given).box_title_locale;
    expect([title('FR'), title('de'), title('fr', 'Carton')]).toEqual(['Boîte', 'Box', 'Carton']);
    expect(box.countryCd).toBe('MY');
  });

  it.each([
    [{ marketingConsent: 'Y' } as const, { privacyConsent: 'N', marketingConsent: 'Y', advertisingConsent: 'N' }],
    [['privacyConsent=Y', 'advertisingConsent=N', 'other=Y'], { privacyConsent: 'Y', advertisingConsent: 'N' }],
    [{}, {}],
    [undefined, {}],
  ])('reads the consent %o as %o', (answers, consent) => {
    expect(readConsentData(answers)).toEqual(consent);
  });
});

import { addressInOneLine, WrittenAddress } from './address-lines';

describe('a written address', () => {
  it.each<[string, WrittenAddress]>([
    ['Rue Neuve 1, 1000 Brussels, Belgium', { addLn1: 'Rue Neuve 1', postCd: '1000', ctyNm: 'Brussels', ctryCd: 'BE', ctryNm: 'Belgium' }],
    ['Austin, Texas 73301', { postCd: '73301', ctyNm: 'Austin', ctryDivNm: 'Texas', ctryCd: 'us' }],
    ['Soho, London W1D 3QU', { sbNm: 'Soho', postCd: 'W1D 3QU', ctyNm: 'London', ctryCd: 'GB' }],
    ['Centro, 44100 Guadalajara, Jalisco', { suburb: 'Centro', postCd: '44100', ctyNm: 'Guadalajara', ctryDivNm: 'Jalisco', ctryCd: 'MX' }],
    ['Box 4, Floor 2, Dubai', { addLn1: '', addLn2: 'Box 4, ', addLn3: 'Floor 2', postCd: '', ctyNm: 'Dubai' }],
  ])('reads "%s"', (text, address) => {
    expect(addressInOneLine(address)).toBe(text);
  });
});

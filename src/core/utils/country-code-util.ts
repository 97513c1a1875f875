/** Maps know Curaçao as CW, the backend as XC. */
export function getCountryCodeForTvexFromMap(countryCd = ''): string {
  return countryCd.toUpperCase().replace(/^CW$/, 'XC');
}

export function getCountryCodeForMap(countryCd = ''): string {
  return countryCd.toUpperCase().replace(/^XC$/, 'CW');
}

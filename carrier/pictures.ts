/** A quiet landscape for the app's start page: hills in the mist, in a light and with peaks of their own for each country. */
export function countryPicture(countryCd: string, wide: boolean): string {
  // Expects two capital letters, with A as 0: "BE" gives 1 and 4, and from them the hue 180 + 49 %
  // 45 = 184.
  const [first, second] = [countryCd.charCodeAt(0) - 65, countryCd.charCodeAt(1) - 65];
  const [width, height] = wide ? [1600, 900] : [900, 750];
  const hue = 180 + ((first * 5 + second * 11) % 45);
  // Later layers are painted over earlier ones, so the hills go from pale at the back (72%
  // lightness) to dark in front (20%).
  const hills = [0, 1, 2, 3, 4].map((layer) => {
    const ridge = Array.from({ length: 49 }, (_, step) => {
      const x = step / 6 + layer * 2 + first;
      // The waves move a ridge by at most 1.4 * 0.05 = 0.07 of the height. The lowest layer, at
      // 0.90, therefore stays inside the picture.
      const y = 0.42 + layer * 0.12 - (Math.sin(x * 0.9 + second) + Math.sin(x * 2.3 + first) * 0.4) * 0.05;
      return `${Math.round((step / 48) * width)} ${Math.round(y * height)}`;
    });
    // Each ridge is closed along the bottom edge, which makes it a filled area.
    return `<path d="M${ridge.join('L')}V${height}H0z" fill="hsl(${hue + layer * 6} ${24 + layer * 5}% ${72 - layer * 13}%)"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice">
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="hsl(${hue} 48% 66%)"/><stop offset=".5" stop-color="hsl(${18 + second} 85% 88%)"/></linearGradient>
<rect width="100%" height="100%" fill="url(#sky)"/><circle cx="${width * 0.7}" cy="${height * 0.22}" r="${height * 0.06}" fill="#fff" opacity=".9"/>
${hills.join('\n')}</svg>`;
}

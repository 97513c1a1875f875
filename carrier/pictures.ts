/** A quiet landscape for the app's start page, in colours of its own for each country. */
export function countryPicture(countryCd: string, wide: boolean): string {
  const hue = (countryCd.charCodeAt(0) * 47 + countryCd.charCodeAt(1) * 113) % 360;
  const [width, height] = wide ? [1600, 900] : [900, 1200];
  const hills = [0.58, 0.7, 0.82].map((top, i) => {
    const swing = ((countryCd.charCodeAt(i % 2) * (i + 3)) % 100) / 1000;
    const points = [top, top - swing, top + swing, top - swing / 2].map((y) => Math.round(y * height));
    const path = `M0 ${points[0]} C${width * 0.3} ${points[1]} ${width * 0.6} ${points[2]} ${width} ${points[3]} V${height} H0Z`;
    return `<path d="${path}" fill="hsl(${hue} 38% ${34 - i * 9}%)"/>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" preserveAspectRatio="xMidYMid slice">
<linearGradient id="sky" x2="0" y2="1"><stop stop-color="hsl(${hue} 45% 30%)"/><stop offset="1" stop-color="hsl(${(hue + 40) % 360} 60% 68%)"/></linearGradient>
<rect width="100%" height="100%" fill="url(#sky)"/><circle cx="${width * 0.72}" cy="${height * 0.42}" r="${height * 0.07}" fill="#fff" opacity=".75"/>
${hills.join('\n')}</svg>`;
}

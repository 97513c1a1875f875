/*
 * Draws a text as an SVG picture, one shifted and tilted element for each character, with four
 * random curves over them.
 */
import { randomInt } from 'node:crypto';

/** Letters that a person reads at a glance, tilted and crossed out. */
export function captchaPicture(text: string): string {
  const letters = Array.from(text, (letter, index) => {
    // Letters are centred 40 apart from x 30: the sixth lies at 230 of 240, a seventh would fall
    // outside.
    const [x, y] = [30 + index * 40, 46 + randomInt(-6, 7)];
    return `<text x="${x}" y="${y}" transform="rotate(${randomInt(-18, 19)} ${x} ${y})">${letter}</text>`;
  });
  const lines = Array.from({ length: 4 }, () => `M0 ${randomInt(70)} Q120 ${randomInt(70)} 240 ${randomInt(70)}`);
  return (
    `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 240 70"><rect width="240" height="70" fill="#eef1f5"/>` +
    `<g font-family="Georgia, serif" font-size="38" font-weight="700" text-anchor="middle" fill="#2b3a55">${letters.join('')}</g>` +
    `<path d="${lines.join('')}" fill="none" stroke="#6b7a94" stroke-width="1.5"/></svg>`
  );
}

/** Lets what is too long for its line go on in the next one, as far as there is a free line below. Nothing is lost: a word isn't cut. */
export function spread(texts: readonly string[], limits: readonly (number | undefined)[]): string[] {
  const lines = [...texts];
  for (const [index, limit = Infinity] of limits.entries()) {
    const free = lines.indexOf('', index + 1);
    const end = lines[index].lastIndexOf(' ', limit);
    if (lines[index].length <= limit || free < 0 || end < 1) continue;
    lines.splice(free, 1);
    lines.splice(index, 1, lines[index].slice(0, end), lines[index].slice(end + 1));
  }
  return lines;
}

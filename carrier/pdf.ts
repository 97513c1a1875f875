/**
 * Writes the PDF by hand: first the text operators of the page, then five objects, then a table
 * with the place of each object. Readers find the objects through that table, so the places have
 * to be exact byte counts.
 */
const TITLE_SIZE = 20;
const TEXT_SIZE = 11;

/** A document of one A4 page: a title and lines of text. */
export function pdf([title, ...lines]: string[]): Buffer {
  // The title stands at height 760. The step of -14 and the first `T*` of 22 put the first line at
  // 724, the next at 702.
  const text = `BT /F1 ${TITLE_SIZE} Tf 60 760 Td ${shown(title)} /F1 ${TEXT_SIZE} Tf 0 -14 Td 22 TL ${lines.map((line) => `T* ${shown(line)}`).join(' ')} ET`;
  // The references go by position: "4 0 R" is the fourth entry, so a new object belongs at the
  // end.
  const objects = [
    '<< /Type /Catalog /Pages 2 0 R >>',
    '<< /Type /Pages /Kids [3 0 R] /Count 1 >>',
    '<< /Type /Page /Parent 2 0 R /MediaBox [0 0 595 842] /Contents 4 0 R /Resources << /Font << /F1 5 0 R >> >> >>',
    `<< /Length ${text.length} >>\nstream\n${text}\nendstream`,
    '<< /Type /Font /Subtype /Type1 /BaseFont /Helvetica /Encoding /WinAnsiEncoding >>',
  ];
  // `length` counts characters, which equals bytes only because `shown` leaves nothing above \xff
  // and the file is written as latin1.
  let body = '%PDF-1.4\n';
  const places = objects.map((object, index) => {
    const place = body.length;
    body += `${index + 1} 0 obj\n${object}\nendobj\n`;
    return `${String(place).padStart(10, '0')} 00000 n \n`;
  });
  const table = `xref\n0 ${objects.length + 1}\n0000000000 65535 f \n${places.join('')}`;
  return Buffer.from(`${body}${table}trailer\n<< /Size ${objects.length + 1} /Root 1 0 R >>\nstartxref\n${body.length}\n%%EOF`, 'latin1');
}

/** The font has the letters of western Europe; others lose their marks. */
function shown(text: string): string {
  // "ő" becomes "o"; "ł" can't be taken apart and becomes "?".
  const known = text.replace(/[^\x20-\xff]/g, (letter) => letter.normalize('NFD').replace(/[^\x20-\xff]/g, '') || '?');
  return `(${known.replace(/[\\()]/g, '\\$&')}) Tj`;
}

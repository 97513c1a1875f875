import { readFile } from 'node:fs/promises';
import { buffer } from 'node:stream/consumers';
import { code } from './codes.ts';

/** What stands on a sheet, from top to bottom. */
export type Block =
  | string
  | { heading: string; lines: readonly unknown[] }
  | { large: string }
  | { table: readonly (readonly string[])[] }
  | { barcode: string };

export interface Sheet {
  title: string;
  blocks: readonly Block[];
}

/** A label is 10 by 20 centimetres. */
const FORMATS = { A4: { size: 'A4', margin: 56 }, label: { size: [283, 567], margin: 18 } };
const BAR_HEIGHT = 48;
const WIDEST_BAR = 1.6;

/** A document with a page for each sheet. */
export async function pdf(sheets: readonly Sheet[], format: keyof typeof FORMATS = 'A4'): Promise<Buffer> {
  const { default: PDFDocument } = await import('pdfkit');
  const document = new PDFDocument({ ...FORMATS[format], autoFirstPage: false, font: '', info: { Title: sheets[0].title } });
  document.registerFont('plain', await font('DejaVuSans')).registerFont('bold', await font('DejaVuSans-Bold'));
  for (const { title, blocks } of sheets) {
    document.addPage().font('bold').fontSize(9).text('TREVIK').fontSize(16).text(title);
    for (const block of blocks) await draw(document.font('plain').fontSize(10).moveDown(), block);
  }
  document.end();
  return buffer(document);
}

/** As plain bytes: in unit tests pdfkit doesn't recognise a `Buffer`. */
const font = async (name: string) => new Uint8Array(await readFile(`node_modules/dejavu-fonts-ttf/ttf/${name}.ttf`));

async function draw(document: PDFKit.PDFDocument, block: Block): Promise<void> {
  if (typeof block === 'string') document.text(block);
  else if ('large' in block) document.font('bold').fontSize(22).text(block.large);
  else if ('heading' in block) document.font('bold').text(block.heading).font('plain').text(block.lines.filter(Boolean).join('\n'));
  else if ('table' in block) drawTable(document, block.table);
  else await drawBarcode(document, block.barcode);
}

/** The first row names the columns; all but the first hold numbers or codes. */
function drawTable(document: PDFKit.PDFDocument, rows: readonly (readonly string[])[]): void {
  document.table({
    columnStyles: (column) => (column ? { width: 78, align: { x: 'right' } } : { width: '*' }),
    rowStyles: (row) => ({ border: [0, 0, row ? 0.25 : 1, 0], padding: [5, 2] }),
    data: rows.map((row) => [...row]),
  });
}

async function drawBarcode(document: PDFKit.PDFDocument, text: string): Promise<void> {
  const { width, isDark } = await code(text, 'Code128');
  const { x, y, page } = document;
  const bar = Math.min(WIDEST_BAR, (page.width - 2 * x) / width);
  for (let index = 0; index < width; index++) if (isDark(index, 0)) document.rect(x + index * bar, y, bar, BAR_HEIGHT);
  document.fill('black').text(text, x, y + BAR_HEIGHT + 4);
}

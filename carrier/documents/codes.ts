import { readFile } from 'node:fs/promises';
import { png } from '../png.ts';

/** A barcode or QR code, module by module. */
export interface Code {
  width: number;
  height: number;
  isDark: (x: number, y: number) => boolean;
}

const QUIET_ZONE = 4;
const DOTS_PER_MODULE = 8;

let writer: ReturnType<typeof loadWriter> | undefined;

/** Loaded when the first code is needed: most runs of the carrier need none. */
async function loadWriter() {
  const { prepareZXingModule, writeBarcode } = await import('zxing-wasm/writer');
  const wasm = await readFile('node_modules/zxing-wasm/dist/writer/zxing_writer.wasm');
  prepareZXingModule({ overrides: { wasmBinary: new Uint8Array(wasm).buffer } });
  return writeBarcode;
}

export async function code(text: string, format: 'Code128' | 'QRCode'): Promise<Code> {
  const write = await (writer ??= loadWriter());
  const { data, width, height } = (await write(text, { format })).symbol;
  return { width, height, isDark: (x, y) => x >= 0 && x < width && data[y * width + x] === 0 };
}

/** What a courier or a service point scans from the phone. */
export async function qrPicture(text: string): Promise<Buffer> {
  const { width, isDark } = await code(text, 'QRCode');
  const size = (width + 2 * QUIET_ZONE) * DOTS_PER_MODULE;
  const moduleAt = (dot: number) => Math.floor(dot / DOTS_PER_MODULE) - QUIET_ZONE;
  return png(size, size, (x, y) => (isDark(moduleAt(x), moduleAt(y)) ? [0, 0, 0] : [255, 255, 255]));
}

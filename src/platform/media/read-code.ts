import { prepareZXingModule, readBarcodes } from 'zxing-wasm/reader';
import { drawPicture } from './draw-picture';

prepareZXingModule({ overrides: { locateFile: (file: string) => new URL(`assets/${file}`, document.baseURI).href } });

/** The text of the first barcode or QR code in a picture, if there is one. */
export async function readCode(picture: Blob | HTMLVideoElement): Promise<string | undefined> {
  const context = await drawPicture(picture);
  const pixels = context.getImageData(0, 0, context.canvas.width, context.canvas.height);
  const [code] = await readBarcodes(pixels, { maxNumberOfSymbols: 1 });
  return code?.text;
}

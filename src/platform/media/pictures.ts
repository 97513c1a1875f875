import { Injectable } from '@angular/core';

export interface PictureSize {
  width: number;
  height: number;
}

/** The web view's picture decoder and encoder. Both operations fail for a file that is no picture. */
@Injectable({ providedIn: 'root' })
export class Pictures {
  async measure(picture: Blob): Promise<PictureSize> {
    const bitmap = await createImageBitmap(picture);
    const { width, height } = bitmap;
    bitmap.close();
    return { width, height };
  }

  /** The picture at exactly that size, in its own format, or as a PNG where the web view can't write that. */
  async resize(picture: Blob, { width, height }: PictureSize): Promise<Blob> {
    const bitmap = await createImageBitmap(picture);
    const canvas = new OffscreenCanvas(width, height);
    const context = canvas.getContext('2d')!;
    context.imageSmoothingQuality = 'high';
    context.drawImage(bitmap, 0, 0, width, height);
    bitmap.close();
    return canvas.convertToBlob({ type: picture.type });
  }
}

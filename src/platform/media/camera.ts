/*
 * Gets one picture from the user as a PNG file. On a phone the camera plugin takes it, and its
 * bytes are fetched from the path it returns. Elsewhere a panel shows the camera view, which runs
 * TAKE_PICTURE on a video frame or a chosen file. Both ways end in toFile.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { Failure } from '@app/core/failure';
import type { CameraTask } from './camera-view.component';
import { drawPicture } from './draw-picture';
import { Panels } from '../panel/panels';

/** The longest side of a picture, in pixels. */
const LONGEST = 1280;
const LEFT_WITHOUT_PICTURE = 'OS-PLUG-CAMR-0006';

const TAKE_PICTURE: CameraTask = {
  heading: 'platform_takePicture',
  hint: '',
  take: 'platform_takePicture',
  useless: 'platform_unreadablePicture',
  // The picture is only ever shrunk: a 1920 by 1080 frame is scaled by 1280 / 1920 to 1280 by 720,
  // while one of 800 by 600 keeps its size. When this rejects, the view shows `useless` and stays
  // open.
  read: async (picture) => toFile(await (await drawPicture(picture, LONGEST)).canvas.convertToBlob({ type: 'image/png' })),
};

@Injectable({ providedIn: 'root' })
export class Camera {
  private readonly panels = inject(Panels);

  /** A PNG of at most 1280 by 1280 pixels; nothing when the user leaves without one. */
  async takePicture(): Promise<File | undefined> {
    if (Capacitor.isNativePlatform()) return takeOnPhone();
    const { CameraViewComponent } = await import('./camera-view.component');
    return (await this.panels.ask(CameraViewComponent, { task: TAKE_PICTURE })) as File | undefined;
  }
}

async function takeOnPhone(): Promise<File | undefined> {
  const { Camera: plugin, EncodingType } = await import('@capacitor/camera');
  try {
    const { webPath } = await plugin.takePhoto({ targetWidth: LONGEST, targetHeight: LONGEST, encodingType: EncodingType.PNG });
    return toFile(await (await fetch(webPath!)).blob());
  } catch (error) {
    // The plugin reports leaving as an error, so this code is turned into an empty result before
    // other errors become a Failure.
    if ((error as { code?: string }).code === LEFT_WITHOUT_PICTURE) return undefined;
    throw new Failure('camera', error);
  }
}

function toFile(picture: Blob): File {
  return new File([picture], 'picture.png', { type: 'image/png' });
}

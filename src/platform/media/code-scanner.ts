/*
 * Reads one code and gives its text. On a phone the scanner plugin does the whole job; elsewhere a
 * panel shows the camera view, which hands pictures to SCAN_CODE until one yields a result.
 */
import { inject, Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import { TranslateService } from '@ngx-translate/core';
import { Failure } from '@app/core/failure';
import type { CameraTask } from './camera-view.component';
import { Panels } from '../panel/panels';

const LEFT_WITHOUT_CODE = 'OS-PLUG-BARC-0006';

/**
 * Without `take`, the view shows no button for taking a picture and calls `read` by itself, again
 * 100 ms after each miss. An undefined result counts as a miss, and so does a rejection.
 */
const SCAN_CODE: CameraTask = {
  heading: 'platform_scanCode',
  hint: 'platform_holdCode',
  useless: 'platform_noCode',
  read: async (picture) => (await import('./read-code')).readCode(picture),
};

/** Reads barcodes and QR codes. */
@Injectable({ providedIn: 'root' })
export class CodeScanner {
  private readonly panels = inject(Panels);
  private readonly translate = inject(TranslateService);

  /** The text of the code; nothing when the user leaves without one. */
  async scan(): Promise<string | undefined> {
    if (Capacitor.isNativePlatform()) return this.scanOnPhone();
    const { CameraViewComponent } = await import('./camera-view.component');
    return (await this.panels.ask(CameraViewComponent, { task: SCAN_CODE })) as string | undefined;
  }

  private async scanOnPhone(): Promise<string | undefined> {
    const { CapacitorBarcodeScanner, CapacitorBarcodeScannerTypeHint } = await import('@capacitor/barcode-scanner');
    try {
      // The plugin takes finished texts, not label keys, so they are translated here. `instant`
      // doesn't wait: it gives the key itself while the translations aren't loaded.
      const { ScanResult } = await CapacitorBarcodeScanner.scanBarcode({
        hint: CapacitorBarcodeScannerTypeHint.ALL,
        scanInstructions: this.translate.instant('platform_holdCode'),
        cancelButtonAccessibilityLabel: this.translate.instant('platform_close'),
      });
      return ScanResult;
    } catch (error) {
      if ((error as { code?: string }).code === LEFT_WITHOUT_CODE) return undefined;
      throw new Failure('scanner', error);
    }
  }
}

import { inject, Injectable } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import { IS_SHIPMENT_TOME } from '@app/core/constants/app-constants';
import { Globals } from '@app/core/globals/globals';
import { CodeScanner } from '@app/platform/media/code-scanner';
import { DeviceInfo } from '@app/platform/device-info';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { CrashLog } from '@app/telemetry/crash-log';
import { SecurityService } from '@app/services/session/security.service';
import { ShipmentListsService } from '@app/services/tracking/shipment-lists.service';
import { CameraPermission } from '../permissions/camera-permission';
import { trackingNumberIn } from './tracking-number';

const BACK_BUTTON_DELAY = 500;

/** The ways into the tracking of a shipment, for every page that offers them. */
@Injectable({ providedIn: 'root' })
export class TrackingOpener {
  private readonly alerts = inject(AlertUtil);
  private readonly crashLog = inject(CrashLog);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly permission = inject(CameraPermission);
  private readonly scanner = inject(CodeScanner);
  private readonly security = inject(SecurityService);
  private readonly shipments = inject(ShipmentListsService);
  private readonly scanning = new Attempt();

  /** Opens the tracking details of any number; a signed-in user's list takes the shipment up if it isn't there yet. */
  async openTrackingPage(airWayBill: string): Promise<void> {
    const addShipment = this.security.userAlreadyLogin() && !(await this.isListed(airWayBill));
    await this.navigator.forward('/tracking-details', { airWayBill, addShipment, saveTracking: true });
  }

  /** The tracking number of a scanned code; nothing when the user leaves without one, or doesn't let the app use the camera. */
  async scanQR(): Promise<string | undefined> {
    let number: string | undefined;
    await this.scanning.run(async () => {
      const text = (await this.permission.checkCameraAccessPermission()) === 'granted' && (await this.scan());
      if (!text) return;
      number = trackingNumberIn(text);
      if (!number) await this.alerts.showAlert('tracking_otherCode', 'tracking_numberInfo');
    });
    return number;
  }

  private async scan(): Promise<string | undefined> {
    try {
      const text = await this.scanner.scan();
      if (!text) this.ignoreBackButton();
      return text;
    } catch (error) {
      await this.alerts.showSystemError('Tracking', 'Tracking:scanQR()', error);
      return undefined;
    }
  }

  private async isListed(airWayBill: string): Promise<boolean> {
    try {
      return !!(await this.shipments.getMyShipmentsDetailOffLine(airWayBill, IS_SHIPMENT_TOME));
    } catch (error) {
      this.crashLog.logError('Tracking', 'Tracking:openTrackingDetail()', error);
      return false;
    }
  }

  /** On Android the press that closed the scanner reaches the app too. */
  private ignoreBackButton(): void {
    if (this.device.platform !== 'Android') return;
    this.globals.isBarcodeCancelled.set(true);
    setTimeout(() => this.globals.isBarcodeCancelled.set(false), BACK_BUTTON_DELAY);
  }
}

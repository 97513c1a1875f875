import { inject, Injectable } from '@angular/core';
import { DeviceAccess } from '@app/platform/device-access';
import { AlertUtil } from '@app/ui/alert/alert.service';

@Injectable({ providedIn: 'root' })
export class CameraPermission {
  private readonly access = inject(DeviceAccess);
  private readonly alerts = inject(AlertUtil);

  /** Asks for the camera. A user who has refused it is offered the system's settings, and goes there or cancels. */
  async checkCameraAccessPermission(): Promise<'granted' | 'settings' | 'cancelled'> {
    if (await this.access.camera().catch(() => false)) return 'granted';
    const answer = await this.alerts.showAlertWithCustomButtons({
      header: 'permission_required_title',
      message: 'permission_required_message_camera',
      buttons: ['common_labelCancel', 'common_openSettings'],
    });
    if (answer !== 'common_openSettings') return 'cancelled';
    await this.access.openSettings().catch((error: unknown) => console.error(error));
    return 'settings';
  }
}

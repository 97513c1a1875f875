import { DestroyRef, inject, Injectable, signal } from '@angular/core';
import { AppLife } from '@app/platform/app-life';
import { DeviceAccess } from '@app/platform/device-access';
import { MapPoint } from '@app/platform/maps/map-library';
import { Position } from '@app/platform/position';
import { LocationAccessService } from '@app/shared/permissions/location-access.service';
import { toMapPoint } from './map-start';

/** The user's position for the map picker, after asking for it. Each operation answers with nothing when there is none. */
@Injectable()
export class MarkerPosition {
  private readonly access = inject(LocationAccessService);
  private readonly device = inject(DeviceAccess);
  private readonly position = inject(Position);

  /** False when the user has come back from elsewhere with positions switched off. */
  readonly isAvailable = signal(true);

  constructor() {
    const resumes = inject(AppLife).onResume(() => void this.device.hasLocation().then((has) => this.isAvailable.set(has)));
    inject(DestroyRef).onDestroy(() => resumes.unsubscribe());
  }

  async atStart(): Promise<MapPoint | undefined> {
    return (await this.access.checkShowLocationAccessPopover('MAP')) ? this.read() : undefined;
  }

  /** For the button: what the system allows by now counts, whatever was answered before. */
  async onRequest(): Promise<MapPoint | undefined> {
    const isAllowed =
      (await this.device.hasLocation()) || ((await this.access.checkShowLocationAccessPopover('MAP')) && (await this.isSwitchedOnByUser()));
    const here = isAllowed ? await this.read() : undefined;
    this.isAvailable.set(!!here);
    return here;
  }

  private async isSwitchedOnByUser(): Promise<boolean> {
    await this.offerAccuracy();
    return this.access.getRequestLocationAuthorization();
  }

  private async read(): Promise<MapPoint | undefined> {
    const here =
      (await this.access.getCurrentLocation('MAP')) ?? ((await this.offerAccuracy()) && (await this.access.getCurrentLocation('MAP')));
    return here ? toMapPoint(here) : undefined;
  }

  private async offerAccuracy(): Promise<boolean> {
    return this.position.canAskForAccuracy && this.position.askForAccuracy();
  }
}

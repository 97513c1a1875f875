import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { failureCode } from '@app/core/failure';
import { Globals, LocationAccess } from '@app/core/globals/globals';
import { DeviceAccess } from '@app/platform/device-access';
import { DeviceInfo } from '@app/platform/device-info';
import { Coordinates, Position, POSITION_REFUSED, POSITION_TIMED_OUT } from '@app/platform/position';
import { Overlays } from '@app/ui/navigation/overlays';

/** The places that use the position: the start, the service point locator, the same while a shipment is made, and the map. */
export type LocationUse = 'SPLASH' | 'LOKRA' | 'SCLOKRA' | 'MAP';

interface Answer {
  read(): Promise<LocationAccess>;
  write(answer: LocationAccess): void;
}

const ASK = AppConstants.LOCATIONACCESS_DISPLAYTYPE_REQUESTACCESS;
const ALLOWED = AppConstants.LOCATIONACCESS_DISPLAYTYPE_ALLOWEDACCESS;
const DENIED = AppConstants.LOCATIONACCESS_DISPLAYTYPE_DENYACCESS;
const SKIP = AppConstants.LOCATIONACCESS_DISPLAYTYPE_SKIP;

const EXACT: PositionOptions = { maximumAge: 0, timeout: 8000, enableHighAccuracy: true };
const QUICK: PositionOptions = { maximumAge: 0, timeout: 5000, enableHighAccuracy: false };
const SECOND_TIMEOUT = 16_000;

/** Asks, before the system does, whether the app may use the position, and remembers the answer for each use. */
@Injectable({ providedIn: 'root' })
export class LocationAccessService {
  private readonly access = inject(DeviceAccess);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly position = inject(Position);

  private readonly answers: Record<LocationUse, Answer> = {
    SPLASH: {
      read: () => this.globals.initLocationAccessDisplaySplash(),
      write: (answer) => this.globals.setLocationAccessDisplayedSplash(answer),
    },
    LOKRA: {
      read: () => this.globals.initLocationAccessDisplayLOKRA(),
      write: (answer) => this.globals.setLocationAccessDisplayedLOKRA(answer),
    },
    SCLOKRA: {
      read: () => this.globals.initLocationAccessDisplaySCLOKRA(),
      write: (answer) => this.globals.setLocationAccessDisplayedSCLOKRA(answer),
    },
    MAP: {
      read: () => this.globals.initLocationAccessDisplayMAP(),
      write: (answer) => this.globals.setLocationAccessDisplayedMAP(answer),
    },
  };

  /**
   * Whether the position may be read. What the system allows by now counts, whatever was answered before. Asks while nobody has decided;
   * a yes elsewhere counts here, except at the start.
   */
  async checkShowLocationAccessPopover(use: LocationUse): Promise<boolean> {
    if (await this.access.hasLocation()) return true;
    const answer = await this.answers[use].read();
    if (answer === ALLOWED) return true;
    if (answer === ASK) return (use !== 'SPLASH' && (await this.isAllowedElsewhere())) || this.showPopAccessPopover(use);
    if (use !== 'SPLASH') this.answers[use].write(SKIP);
    return false;
  }

  /** Where the device is; nothing when it doesn't tell, which only counts as an answer when the system refuses. Ask `checkShowLocationAccessPopover` first. */
  async getCurrentLocation(use: LocationUse): Promise<Coordinates | undefined> {
    try {
      const here = await this.read(use);
      this.answers[use].write(ALLOWED);
      return here;
    } catch (error) {
      if (use !== 'MAP' && failureCode(error) === POSITION_REFUSED) this.answers[use].write(DENIED);
      return undefined;
    }
  }

  /** Has the system ask, without reading the position: for the button that centres the map. */
  async getRequestLocationAuthorization(): Promise<boolean> {
    const isAllowed = await this.access.location().catch(() => false);
    this.answers.MAP.write(isAllowed ? ALLOWED : DENIED);
    return isAllowed;
  }

  private async isAllowedElsewhere(): Promise<boolean> {
    const answers = await Promise.all(Object.values(this.answers).map((answer) => answer.read()));
    return answers.includes(ALLOWED);
  }

  private async showPopAccessPopover(use: LocationUse): Promise<boolean> {
    const answer = await this.overlays.popover('locationaccess-popover');
    if (answer === 'allow') this.answers[use].write(ASK);
    return answer === 'skip' ? this.showPopAccessSkipPopover(use) : answer === 'allow';
  }

  private async showPopAccessSkipPopover(use: LocationUse): Promise<boolean> {
    const answer = await this.overlays.popover('locationaccess-skip-popover');
    if (answer === 'back') return this.showPopAccessPopover(use);
    if (answer === 'ok') this.answers[use].write(SKIP);
    return false;
  }

  /** The system itself offers to switch on exact positions. That takes time, so one that came too late is asked for again. */
  private async read(use: LocationUse): Promise<Coordinates> {
    const options = this.optionsOf(use);
    try {
      return await this.position.current(options);
    } catch (error) {
      const isWorthAnother = options.enableHighAccuracy && failureCode(error) === POSITION_TIMED_OUT && this.position.canAskForAccuracy;
      if (!isWorthAnother || !(await this.position.askForAccuracy())) throw error;
      return this.position.current({ ...options, timeout: SECOND_TIMEOUT });
    }
  }

  private optionsOf(use: LocationUse): PositionOptions {
    if (use === 'MAP') return QUICK;
    return use === 'SPLASH' || this.device.platform === 'Android' ? EXACT : {};
  }
}

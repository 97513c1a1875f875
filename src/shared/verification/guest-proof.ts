import { inject, Injectable } from '@angular/core';
import { EVENT_SHIPMENTCREATION_OTPREVALIDATE } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { injectSoon } from '@app/ui/inject-soon';
import type { GuestFlow } from './jwt.service';

/** Has a guest in the middle of a shipment prove the mobile number anew when the backend no longer takes the first proof. */
@Injectable({ providedIn: 'root' })
export class GuestProof {
  private readonly jwt = injectSoon(() => import('./jwt.service').then((m) => m.JWTService));
  private proving?: Promise<boolean>;

  constructor() {
    inject(Events).subscribe(EVENT_SHIPMENTCREATION_OTPREVALIDATE, (_, flow) => this.JWTTokenValidation(flow));
  }

  /** Waits for the proof that the guest is being asked for. False when it isn't given, or nobody is being asked. */
  async isRenewed(): Promise<boolean> {
    return (await this.proving) ?? false;
  }

  /** Once, however many requests were refused. */
  private JWTTokenValidation(flow: GuestFlow): void {
    this.proving ??= this.jwt()
      .then((jwt) => jwt.proveNumber(flow))
      .catch((error: unknown) => {
        console.error('The guest could not be asked for a new proof', error);
        return false;
      })
      .finally(() => (this.proving = undefined));
  }
}

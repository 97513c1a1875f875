import { inject, Injectable } from '@angular/core';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { GuestFlow, JWTService } from '@app/shared/verification/jwt.service';

/** Has a guest in the middle of a shipment prove the mobile number anew when the backend no longer takes the first proof. */
@Injectable({ providedIn: 'root' })
export class GuestProof {
  private readonly globals = inject(Globals);
  private readonly jwt = inject(JWTService);

  constructor() {
    inject(Events).subscribe(AppConstants.EVENT_SHIPMENTCREATION_OTPREVALIDATE, (_, flow) => void this.JWTTokenValidation(flow));
  }

  /** Once, however many requests were refused. */
  private async JWTTokenValidation(flow: GuestFlow): Promise<void> {
    const { isShipmentCreationOTPRValidating } = this.globals;
    if (isShipmentCreationOTPRValidating()) return;
    isShipmentCreationOTPRValidating.set(true);
    try {
      await this.jwt.proveNumber(flow);
    } catch (error) {
      console.error('The guest could not be asked for a new proof', error);
    } finally {
      isShipmentCreationOTPRValidating.set(false);
    }
  }
}

import { inject, Injectable } from '@angular/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import { Events } from '@app/core/events';
import { GuestFlow, JWTService } from '@app/shared/verification/jwt.service';

/** Has a guest in the middle of a shipment prove the mobile number anew when the backend no longer takes the first proof. */
@Injectable({ providedIn: 'root' })
export class GuestProof {
  private readonly jwt = inject(JWTService);
  private readonly proving = new Attempt();

  constructor() {
    inject(Events).subscribe(AppConstants.EVENT_SHIPMENTCREATION_OTPREVALIDATE, (_, flow) => void this.JWTTokenValidation(flow));
  }

  /** Once, however many requests were refused. */
  private JWTTokenValidation(flow: GuestFlow): Promise<void> {
    return this.proving.run(() =>
      this.jwt.proveNumber(flow).catch((error: unknown) => console.error('The guest could not be asked for a new proof', error)),
    );
  }
}

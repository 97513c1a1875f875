import { inject, Injectable } from '@angular/core';
import { untilNobodyTypes } from '@app/ui/forms/text-control';
import { Overlays } from '@app/ui/navigation/overlays';

/** Has the user, whose sign-in the backend has ended, sign in again over what is half entered. */
@Injectable({ providedIn: 'root' })
export class RenewedSignIn {
  private readonly overlays = inject(Overlays);
  private asking?: Promise<boolean>;

  /** False when the user signs out instead. */
  ask(): Promise<boolean> {
    return (this.asking ??= untilNobodyTypes()
      .then(() => this.overlays.popover('sign-in-again'))
      .then((isSignedIn) => !!isSignedIn)
      .finally(() => (this.asking = undefined)));
  }

  /** Waits for the answer of a user who is being asked. False when nobody is. */
  async isRenewed(): Promise<boolean> {
    return (await this.asking) ?? false;
  }
}

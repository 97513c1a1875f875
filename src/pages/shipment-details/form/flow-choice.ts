import { inject, Injectable } from '@angular/core';
import { FEATURE_CODE_SHIPMENTONLINE } from '@app/core/constants/features';
import { Globals } from '@app/core/globals/globals';
import { FAILED, lookUp, patiently } from '@app/core/look-up';
import { ShipmentCategory } from '@app/core/records/shipment-types';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { NewShipment } from '@app/ui/navigation/screens/shipment.screens';
import { ShipmentUser } from './shipment-user';

/** Settles which way a new shipment goes: asks where there are two, and introduces the only one otherwise. */
@Injectable()
export class FlowChoice {
  private readonly alerts = inject(AlertUtil);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly settings = inject(ShipmentSettingsService);
  private readonly user = inject(ShipmentUser);

  /** Nothing when the user has closed the popover, or won't wait for their accounts. */
  async choose(offered: NewShipment): Promise<ShipmentCategory | undefined> {
    const needsPickup = await this.alerts.while(() => this.needsPickupWithoutAccount());
    if (!(await this.user.isKnown())) return undefined;
    const category = await this.ask(offered, needsPickup && !this.user.expressAccUser());
    if (category && this.user.hasAccounts() && !this.user.expressAccUser())
      await this.alerts.showAlert('clickflow_noValidAccountAlertMessage');
    return category;
  }

  private async ask({ shipmentOnline, shipmentDropOff }: NewShipment, isPickupMandatory: boolean): Promise<ShipmentCategory | undefined> {
    const { globals, overlays } = this;
    if (shipmentDropOff && !this.user.hasAccounts()) {
      if (shipmentOnline) {
        const chosen = await overlays.popover('walk-click-flow-popover', { isPickupMandatory });
        return chosen && (chosen === FEATURE_CODE_SHIPMENTONLINE ? 'clickFlow' : 'walkFlow');
      }
      const show = () => overlays.popover('walk-flow-popover');
      return (await introduce(show, globals.getWalkFlowPopUpVisibility, globals.setWalkFlowPopUpVisibility)) ? 'walkFlow' : undefined;
    }
    const show = () => overlays.popover('click-flow-popover', { isPickupMandatory });
    if (!(await introduce(show, globals.getClickFlowPopUpVisibility, globals.setClickFlowPopUpVisibility))) return undefined;
    return shipmentDropOff && !shipmentOnline ? 'walkFlow' : 'clickFlow';
  }

  /** Only mentioned here: a later step that depends on it asks for it itself. */
  private async needsPickupWithoutAccount(): Promise<boolean> {
    const settings = await lookUp(patiently(() => this.settings.getShipmentPickupSettings(this.globals.countryCd())));
    return settings !== FAILED && settings?.pickupSettings?.isPickupMandatoryNAUser === 'Y';
  }
}

/** Shows an introduction unless the user has asked not to see it again. False when it was closed instead of started. */
async function introduce(
  show: () => Promise<boolean | undefined>,
  isWanted: () => Promise<boolean | undefined>,
  setWanted: (isWanted: boolean) => Promise<void>,
): Promise<boolean> {
  if ((await isWanted().catch(() => true)) === false) return true;
  const neverAgain = await show();
  if (neverAgain === undefined) return false;
  await setWanted(!neverAgain).catch((error: unknown) => console.error("An introduction's tick could not be kept", error));
  return true;
}

import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { FEATURE_CODE_SHIPMENTDROPOFF, FEATURE_CODE_SHIPMENTONLINE } from '@app/core/constants/features';
import { STEP_1_START_TIME } from '@app/core/constants/stored-keys';
import { CreateShipmentMode } from '@app/core/records/shipment-types';
import { KeyValues } from '@app/core/globals/key-values';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';
import { injectFlowStart } from './flow-start';

/** Asks whether to pay online or at a service point. */
@Component({
  selector: 'app-walk-click-flow-popover',
  imports: [ButtonComponent, IconComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame closable [heading]="'shipment_plivex' | translate">
      <section class="stack">
        <h3 class="row strong"><app-icon name="mobile" />{{ 'clickflow_online' | translate }}</h3>
        <p>{{ (isPickupMandatory() ? 'clickflow_shipOnlinePopupDescPickupMandatory' : 'clickflow_shipOnlinePopupDesc') | translate }}</p>
        <button appButton (click)="start('CLICKFLOW')">{{ 'clickflow_ship' | translate }}</button>
      </section>
      <p class="row muted or">{{ 'common_or' | translate }}</p>
      <section class="stack">
        <h3 class="row strong"><app-icon name="store" />{{ 'clickflow_service_point' | translate }}</h3>
        <p>{{ 'walkflow_prepareDoc' | translate }}</p>
        <button appButton look="quiet" (click)="start('WALKFLOW')">{{ 'clickflow_prepare_shipment' | translate }}</button>
      </section>
    </app-popover-frame>
  `,
  styles: `
    section {
      padding-block: 8px 12px;
    }
    app-icon {
      color: var(--accent);
    }
    .or {
      text-transform: uppercase;
    }
    .or::before,
    .or::after {
      content: '';
      flex: 1;
      border-block-start: 1px solid var(--line);
    }
  `,
})
export class WalkClickFlowPopoverPage {
  private readonly overlays = inject(Overlays);
  private readonly store = inject(KeyValues);
  private readonly announce = injectFlowStart();
  private readonly starting = new Attempt();

  readonly isPickupMandatory = input(false);

  protected start(mode: CreateShipmentMode): Promise<void> {
    return this.starting.run(() => {
      this.announce(mode);
      // only analytics reads the time
      this.store.set(STEP_1_START_TIME, Date.now()).catch(() => undefined);
      return this.overlays.close(
        'walk-click-flow-popover',
        mode === 'CLICKFLOW' ? FEATURE_CODE_SHIPMENTONLINE : FEATURE_CODE_SHIPMENTDROPOFF,
      );
    });
  }
}

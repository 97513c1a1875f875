/*
 * Asks whether the user wants a QR code or will print the labels, and closes with that answer for
 * whoever opened it. For a drop-off it also shows the nearest service point, with ways to read
 * about such points or to search the map. The texts on the screen are computed from the inputs,
 * which the opener must set. Opening is reported to analytics once, and each choice before the
 * popover closes.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { ADOBE_SUBMODULE_SHIPMENT_CREATION_PRINT_POPOVER } from '@app/core/constants/analytics';
import {
  ACTION_SHIPMENT_PRINT_CLICK_GET_QR_CODE,
  ACTION_SHIPMENT_PRINT_CLICK_PRINT_LABEL_MYSELF,
} from '@app/core/constants/analytics-actions';
import { SHIPMENTCREATION_LOKRAFROM_LABELFREEPOPOVER } from '@app/core/constants/locator';
import { LabelFreeServicePoint } from '@app/core/records/final-data';
import { RatesData } from '@app/core/records/rates';
import { addressInOneLine } from '@app/core/utils/address-lines';
import { ServicePointLocatorUtil } from '@app/shared/places/service-point-locator-util';
import { nearSender } from '@app/shared/shipment/near-sender';
import { FROM_HOMEPAGE, injectStepAnalytics } from '@app/shared/shipment/step-analytics';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';

/** Offers a QR code instead of printed labels. For a drop-off it names the nearest service point that takes one. */
@Component({
  selector: 'app-shipment-creation-print-popover',
  imports: [ButtonBarComponent, ButtonComponent, IconButtonComponent, PopoverFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-popover-frame closable icon="qr" [heading]="'clickflow_noPrinter' | translate">
      <div class="prose">
        <p [innerHTML]="(isPickup() ? 'clickflow_noPrinterDesc' : 'clickflow_noPrinterDesc_dropoff') | translate"></p>
        @if (isPickup()) {
          <ul>
            <li>{{ 'clickflow_noPrinterFinishShip' | translate }}</li>
            <li>{{ 'clickflow_noPrinterGetQR' | translate }}</li>
          </ul>
        }
      </div>
      @if (!isPickup()) {
        <div appRow icon="pin" [label]="'clickflow_nearestServicePoint_dropoff' | translate" [heading]="spName()" [text]="spAddress()">
          <button appIconButton icon="info" [label]="'review_aboutServicePoints' | translate" (click)="openServicePointInfo()"></button>
        </div>
        <button
          appRow
          chevron
          icon="map"
          [heading]="'clickflow_viewNearestServicePoint' | translate"
          (click)="findAServicePoint()"
        ></button>
      }
      <app-button-bar>
        <button appButton (click)="printQRYesNo(true)">{{ 'clickflow_yesGetQR' | translate }}</button>
        <button appButton look="quiet" (click)="printQRYesNo(false)">{{ 'clickflow_yesSelfPrint' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
})
export class ShipmentCreationPrintPopoverPage {
  private readonly analytics = injectStepAnalytics(ADOBE_SUBMODULE_SHIPMENT_CREATION_PRINT_POPOVER, () => true);
  private readonly locator = inject(ServicePointLocatorUtil);
  private readonly overlays = inject(Overlays);
  /**
   * Both answers run through this one attempt, so they are treated as a single choice and not as
   * two separate actions.
   */
  private readonly choosing = new Attempt();

  /**
   * May be absent or null, for instance when no service point is known, so each reader falls back
   * to an empty object.
   */
  readonly servicePointInfoData = input<LabelFreeServicePoint | null>();
  /**
   * Switches the explanation and hides everything about service points, which matter only to
   * someone who brings the parcel.
   */
  readonly isPickup = input.required<boolean>();
  readonly ratesDTO = input.required<RatesData>();

  /**
   * A name 'Corner Shop' with distance '0.4 mi' reads "Corner Shop (0.4 mi)". Without a distance
   * the brackets go too, and without a service point the text is empty.
   */
  protected readonly spName = computed(() => {
    const { localName = '', distance } = this.servicePointInfoData() ?? {};
    return distance ? `${localName} (${distance})` : localName;
  });
  /**
   * Renames the address lines to the field names that `addressInOneLine` expects. Without a
   * service point all three are `undefined`.
   */
  protected readonly spAddress = computed(() => {
    const { addressLine1, addressLine2, addressLine3 } = this.servicePointInfoData() ?? {};
    return addressInOneLine({ addLn1: addressLine1, addLn2: addressLine2, addLn3: addressLine3 });
  });

  /**
   * Runs before the inputs are set, so nothing here may read them; the required ones would throw.
   */
  constructor() {
    this.analytics.trackState(ADOBE_SUBMODULE_SHIPMENT_CREATION_PRINT_POPOVER);
  }

  protected openServicePointInfo(): Promise<void> {
    // The unit is read from the distance text: '0.4 mi' gives miles, while '2 km' and a missing
    // distance both give kilometres. `weightUOM` therefore carries a unit of distance here, which
    // the drawer needs beside the maximum distance.
    const { maxDistance = '', distance } = this.servicePointInfoData() ?? {};
    return this.overlays.drawer('shipment-creation-qrsp-drawer', { maxDistance, weightUOM: distance?.includes('mi') ? 'mi' : 'km' });
  }

  /**
   * The search starts from the sender's address and is narrowed to points that take shipments
   * without labels. The fixed fields come after the spread, so they win over fields of the same
   * name in it.
   */
  protected findAServicePoint(): Promise<void> {
    return this.locator.openForShipment({
      ...nearSender(this.ratesDTO()),
      pageType: SHIPMENTCREATION_LOKRAFROM_LABELFREEPOPOVER,
      labelfree: true,
    });
  }

  /**
   * `true` stands for the QR code and `false` for printing. Both are real answers, so the opener
   * has to tell `false` from a popover that was closed without a choice.
   */
  protected printQRYesNo(getQR: boolean): Promise<void> {
    return this.choosing.run(() => {
      const choice = getQR ? ACTION_SHIPMENT_PRINT_CLICK_GET_QR_CODE : ACTION_SHIPMENT_PRINT_CLICK_PRINT_LABEL_MYSELF;
      // Reported before closing, while the popover and its analytics are still there.
      this.analytics.trackAction(choice, FROM_HOMEPAGE);
      return this.overlays.close('shipment-creation-print-popover', getQR);
    });
  }
}

import { Component, inject, input } from '@angular/core';
import { FieldTree } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { PickupSettings } from '@app/core/records/shipment-settings';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { Overlays } from '@app/ui/navigation/overlays';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { PickupInstructions } from './pickup-instructions';

/** Asks where the courier finds the shipment, and what else the courier should know. */
@Component({
  selector: 'app-pickup-instructions',
  imports: [ChooserComponent, FORM_PARTS, TranslatePipe],
  template: `
    @let place = fields().selectedMeetingPoint;
    <h2 class="question">{{ 'schedule_pickupInsts' | translate }}</h2>
    <app-field [label]="'schedule_from' | translate">
      <button
        appChooser
        [placeholder]="'schedule_choosePlace' | translate"
        [formField]="place"
        [text]="place().value() | translate"
        (click)="openPickUpFrom()"
      ></button>
    </app-field>
    @if (!fields().selectedMeetingPoint_others().hidden()) {
      <app-field [label]="'schedule_specify' | translate">
        <app-input autocapitalize="sentences" [limit]="150" [formField]="fields().selectedMeetingPoint_others" />
      </app-field>
    }
    <app-field optional [label]="'schedule_specialInsts' | translate">
      <app-input autocapitalize="sentences" enterkeyhint="done" [rows]="2" [limit]="85" [formField]="fields().instruction" />
    </app-field>
  `,
  host: { class: 'stack' },
})
export class PickupInstructionsComponent {
  private readonly overlays = inject(Overlays);

  readonly fields = input.required<FieldTree<PickupInstructions>>();
  readonly settings = input.required<PickupSettings>();

  protected async openPickUpFrom(): Promise<void> {
    const place = this.fields().selectedMeetingPoint();
    const pickupFromList = this.settings().pickupLocations ?? [];
    // Where no places are known, the user's own words are the only way on.
    const showOthers = !!this.settings().enablePickupLocationOther || !pickupFromList.length;
    const chosen = await this.overlays.drawer('schedule-pickup-from-drawer', {
      pickupFromList,
      showOthers,
      selectedMeetingPoint: place.value(),
    });
    if (chosen) place.value.set(chosen);
    place.markAsTouched();
  }
}

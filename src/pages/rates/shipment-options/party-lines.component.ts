import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { OTHER_PHONE_TEL } from '@app/core/constants/address-fields';
import { LocObj } from '@app/core/records/rates';
import { SchedulePickup } from '@app/core/records/schedule-pickup';

/** The sender or the receiver in a few lines. */
@Component({
  selector: 'app-party-lines',
  imports: [TranslatePipe],
  template: `
    <p class="strong">{{ label() }}: {{ party().name }}</p>
    <p class="muted">{{ placeLine() }}</p>
    @if (party().email) {
      <p class="muted">{{ party().email }}</p>
    }
    @for (phone of phones(); track $index) {
      <p class="muted">
        <span class="num">{{ phone.number }}</span>
        @if (phone.extension) {
          ({{ 'addressbook_phoneExtension' | translate }}: {{ phone.extension }})
        }
      </p>
    }
  `,
  styles: `
    :host {
      overflow-wrap: anywhere;
    }
  `,
})
export class PartyLinesComponent {
  readonly label = input.required<string>();
  readonly party = input.required<SchedulePickup>();
  readonly place = input.required<LocObj>();

  protected readonly placeLine = computed(() => {
    const { zip, ctyNm, cDivNm, ctryNm } = this.place();
    return [`${zip} ${ctyNm}`.trim(), cDivNm, ctryNm].filter(Boolean).join(', ');
  });

  protected readonly phones = computed(() => {
    const { phoneNo, phoneType, extension, phoneNoOther, phoneNoOtherType, phoneNoOtherExtension } = this.party();
    return [
      { number: phoneNo, extension: phoneType === OTHER_PHONE_TEL && extension },
      { number: phoneNoOther, extension: phoneNoOtherType === OTHER_PHONE_TEL && phoneNoOtherExtension },
    ].filter(({ number }) => number);
  });
}

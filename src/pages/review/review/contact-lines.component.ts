import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { PartyAddress } from '@app/core/records/party-address';
import { CacheService } from '@app/services/country/cache.service';
import { addressLines } from '@app/shared/places/address-lines';

/** Where somebody is and how to reach them. Only a landline has an extension. */
@Component({
  selector: 'app-contact-lines',
  imports: [TranslatePipe],
  template: `
    @for (line of lines(); track $index) {
      <p>{{ line }}</p>
    }
    @for (phone of phones(); track $index) {
      <p>
        <bdi dir="ltr">
          {{ phone.number }}
          @if (phone.type === 'TEL' && phone.extension) {
            ({{ 'addressbook_phoneExtension' | translate }}: {{ phone.extension }})
          }
        </bdi>
      </p>
    }
  `,
  host: { class: 'muted' },
  styles: `
    :host {
      display: block;
    }
  `,
})
export class ContactLinesComponent {
  private readonly cache = inject(CacheService);

  readonly party = input.required<PartyAddress>();

  protected readonly lines = computed(() => {
    const party = this.party();
    const ctryNm = this.cache.getCountryByCMSName(party.ctryCd, party.ctryNm);
    return addressLines({ ...party, suburb: party.sbNm, ctryNm }, party.showState === 'Y');
  });

  protected readonly phones = computed(() => {
    const { mobileNo, phoneType, extension, extNo, phoneNoOther, phoneNoOtherType, phoneNoOtherExtension } = this.party();
    return [
      { number: mobileNo, type: phoneType, extension: extension || extNo },
      { number: phoneNoOther, type: phoneNoOtherType, extension: phoneNoOtherExtension },
    ].filter(({ number }) => number);
  });
}

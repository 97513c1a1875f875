import { Component, computed, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ADDRBOOK_OTHER_PAGE } from '@app/core/constants/address-pages';
import { Globals } from '@app/core/globals/globals';
import { FieldComponent, FormField, InputComponent } from '@app/ui/forms/form-parts';
import { Overlays } from '@app/ui/navigation/overlays';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { AddressAnalytics } from '../address-analytics';
import { AddressForm } from '../address-form';
import { AddressPrefill } from '../address-prefill';

/** Who is at the address, with the way into the address book. */
@Component({
  selector: 'app-person-section',
  imports: [CheckRowComponent, FieldComponent, FormField, IconButtonComponent, InputComponent, TranslatePipe],
  template: `
    @let fields = form.fields;
    <app-field [label]="'schedule_name' | translate">
      <app-input autocapitalize="words" [limit]="form.rules().name.maxLength" [formField]="fields.name" />
      @if (offersBook()) {
        <button
          appIconButton
          icon="book"
          [class]="prefill.isExistAddress() === false ? 'muted' : 'link'"
          [label]="'addrflow_addressBook' | translate"
          (click)="prefill.openAddressBook()"
        ></button>
      }
    </app-field>
    @if (form.flow().hasTaxIds) {
      <div class="row">
        <app-check-row class="grow" [heading]="'walkflow_business' | translate" [formField]="fields.addBusinessContact" />
        <button appIconButton icon="info" [label]="'addrflow_aboutBusiness' | translate" (click)="businessInfo()"></button>
      </div>
    }
    <app-field [label]="'schedule_companyNew' | translate" [optional]="!fields.companyNm().required()">
      <app-input autocapitalize="words" [limit]="form.rules().companyNm.maxLength" [formField]="fields.companyNm" />
    </app-field>
  `,
  styleUrl: './section.scss',
})
export class PersonSectionComponent {
  private readonly analytics = inject(AddressAnalytics);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);

  protected readonly form = inject(AddressForm);
  protected readonly prefill = inject(AddressPrefill);
  protected readonly offersBook = computed(
    () => !this.form.flow().isAddressbook && !this.globals.isGuest() && !this.form.isShipAtServicePoint(),
  );

  protected async businessInfo(): Promise<void> {
    const { isAddressbook, addressPage } = this.form.flow();
    this.analytics.openedBusinessInfo();
    await this.overlays.drawer('business-contact', { type: isAddressbook ? ADDRBOOK_OTHER_PAGE : addressPage });
  }
}

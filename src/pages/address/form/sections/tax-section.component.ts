import { Component, computed, inject } from '@angular/core';
import { FieldTree } from '@angular/forms/signals';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { FieldComponent, FormField, InputComponent } from '@app/ui/forms/form-parts';
import { MISSING } from '@app/ui/forms/rules';
import { wordsOf } from '@app/ui/forms/shown-error';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { AddressForm } from '../address-form';
import { TaxIds } from '../address-values';

interface Row {
  name: Exclude<keyof TaxIds, 'VATTaxIDCheckbox'>;
  label: string;
}

/** The tax numbers that the country wants to know of this party. */
@Component({
  selector: 'app-tax-section',
  imports: [ButtonComponent, CheckRowComponent, ChooserComponent, FieldComponent, FormField, IconComponent, InputComponent, TranslatePipe],
  templateUrl: './tax-section.component.html',
  styleUrl: './section.scss',
})
export class TaxSectionComponent {
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);

  protected readonly form = inject(AddressForm);
  protected readonly tax = this.form.fields.tax;

  protected readonly rows = computed(() => {
    const all: Row[] = [
      { name: 'vatTaxID', label: 'walkflow_vat' },
      { name: 'taxDocTypeCode', label: 'clickflow_taxDocTypeTitle' },
      { name: 'taxNumber', label: 'clickflow_taxnumber' },
      { name: 'EORINumber', label: 'walkflow_eori' },
      { name: 'USCINumber', label: 'clickflow_USCI' },
      { name: 'CRNNumber', label: 'clickflow_CRN' },
    ];
    return all.filter(({ name }) => !this.tax[name]().hidden());
  });
  protected readonly showsAny = computed(() => this.rows().length > 0 || this.form.taxRules().offersVATCheckbox);

  /** Why customs want a number that is still missing: said before the user has come to its field. */
  protected demand(field: FieldTree<string>): string {
    const [error] = field().errors();
    return field().value() || error?.kind === MISSING ? '' : wordsOf(error, this.translate);
  }

  protected async openTaxIDDocumentType(): Promise<void> {
    const type = await this.overlays.drawer('shipment-taxdocumentype-drawer', { taxIdDocTypeList: this.form.taxRules().documentTypes });
    if (type) this.tax.taxDocTypeCode().value.set(type.code);
  }

  protected removeDocument(): void {
    this.tax.taxDocTypeCode().reset('');
    this.tax.taxNumber().reset('');
  }
}

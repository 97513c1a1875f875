import { Component, computed, inject } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { CacheService } from '@app/services/country/cache.service';
import { FieldComponent, FormField, InputComponent } from '@app/ui/forms/form-parts';
import { tidyEmail } from '@app/ui/forms/rules';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { ChooserComponent } from '@app/ui/parts/chooser.component';
import { IconComponent } from '@app/ui/parts/icon.component';
import { PhoneInputComponent } from '@app/ui/parts/phone-input.component';
import { AddressForm } from '../address-form';
import { emptyPhone } from '../address-values';
import { PhoneCheck, PhoneSlot } from '../phone-check';

/** How the person at the address is reached. */
@Component({
  selector: 'app-contact-section',
  imports: [
    ButtonComponent,
    ChooserComponent,
    FieldComponent,
    FormField,
    IconComponent,
    InputComponent,
    PhoneInputComponent,
    TranslatePipe,
  ],
  templateUrl: './contact-section.component.html',
  styleUrl: './section.scss',
})
export class ContactSectionComponent {
  private readonly overlays = inject(Overlays);

  protected readonly cache = inject(CacheService);
  protected readonly form = inject(AddressForm);
  protected readonly phones = inject(PhoneCheck);

  protected readonly slots = computed(() => (['primary', 'secondary'] as const).filter((slot) => !this.form.fields[slot]().hidden()));
  protected readonly tidyEmail = tidyEmail;

  protected async openPhoneTypeDrawer(slot: PhoneSlot): Promise<void> {
    const choice = await this.overlays.drawer('phone-type-drawer');
    if (choice) this.form.fields[slot].type().value.set(choice.code);
  }

  protected async presentIDDSelector(slot: PhoneSlot): Promise<void> {
    const ctryCd = this.form.fields[slot].ctryCd().value;
    const country = await this.overlays.drawer('country-drawer', { fromPage: 'ShipmentCreationPage', ctryCd: ctryCd() });
    if (country) ctryCd.set(country.CtryCd);
  }

  protected presentOtherType(): void {
    const { type, ctryCd } = this.form.model().secondary;
    this.form.fields.hasSecondary().value.update((isOpen) => !isOpen);
    this.form.fields.secondary().reset(emptyPhone(type, ctryCd));
  }
}

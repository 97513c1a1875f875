import { afterNextRender, Component, ElementRef, inject, Injector, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FieldComponent, FormField, InputComponent } from '@app/ui/forms/form-parts';
import { Overlays } from '@app/ui/navigation/overlays';
import { CheckRowComponent } from '@app/ui/parts/check-row.component';
import { IconButtonComponent } from '@app/ui/parts/icon-button.component';
import { AddressForm } from '../address-form';

/** The address's place in the address book: whether it is saved there, or which kind of favourite it is. */
@Component({
  selector: 'app-book-section',
  imports: [CheckRowComponent, FieldComponent, FormField, IconButtonComponent, InputComponent, TranslatePipe],
  template: `
    @let fields = form.fields;
    @if (form.offersSaving()) {
      @if (form.isAddAddress()) {
        <app-check-row [heading]="'addrflow_saveAddressbook' | translate" [formField]="fields.addToAddressBook" (change)="showNickName()" />
      } @else {
        <app-check-row
          [heading]="'addrflow_updateAddressbookshipfrom' | translate"
          [formField]="fields.updateToAddressBook"
          (change)="chooseInsteadOf('addToAddressBook', form.entry().nickName)"
        />
        <app-check-row
          [heading]="'addrflow_saveAddressbookshipfrom' | translate"
          [formField]="fields.addToAddressBook"
          (change)="chooseInsteadOf('updateToAddressBook')"
        />
      }
      @if (form.bookAction()) {
        <app-field #nickName [label]="'locationadd_addLabelDetails' | translate">
          <app-input autocomplete="off" [limit]="100" [formField]="fields.nickName" />
        </app-field>
      }
    }
    @if (form.flow().name === 'other') {
      <div class="row">
        <h3 class="group grow">{{ 'addrflow_addressSettings' | translate }}</h3>
        <button appIconButton icon="info" [label]="'addrflow_aboutFavourites' | translate" (click)="addressSettingsInfo()"></button>
      </div>
      <app-check-row [heading]="'addrflow_favShipFrom' | translate" [formField]="fields.addFavouriteShipFromAddress" />
      <app-check-row [heading]="'addrflow_favShipTo' | translate" [formField]="fields.addFavouriteShipToAddress" />
    }
  `,
  styleUrl: './section.scss',
})
export class BookSectionComponent {
  private readonly injector = inject(Injector);
  private readonly overlays = inject(Overlays);
  private readonly nickName = viewChild<unknown, ElementRef<HTMLElement>>('nickName', { read: ElementRef });

  protected readonly form = inject(AddressForm);

  /** An entry is updated under its nickname, or saved anew under another, but not both. */
  protected chooseInsteadOf(other: 'addToAddressBook' | 'updateToAddressBook', nickName = ''): void {
    this.form.fields[other]().value.set(false);
    this.form.fields.nickName().reset(nickName);
    this.showNickName();
  }

  protected showNickName(): void {
    afterNextRender(() => this.nickName()?.nativeElement.scrollIntoView({ block: 'nearest' }), { injector: this.injector });
  }

  protected async addressSettingsInfo(): Promise<void> {
    await this.overlays.drawer('address-settings-drawer');
  }
}

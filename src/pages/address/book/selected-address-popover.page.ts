/*
 * Offers what can be done with one address and carries it out through the address book. Each
 * button's handler runs its work through the one `acting` that they share. Making the address the
 * default keeps the menu open until the change has gone through, whereas editing and deleting
 * close it first and go on with a drawer or a question. Changes to the book pass through `change`,
 * which turns an exception into a message and a boolean.
 */
import { Component, computed, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as Pages from '@app/core/constants/address-pages';
import { Globals } from '@app/core/globals/globals';
import { UserAddress } from '@app/core/records/user-address';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { AddressBook } from '../address-book';

/** The menu of an entry. The default address can't be deleted. */
@Component({
  selector: 'app-selected-address-popover',
  imports: [DrawerFrameComponent, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="addressItem().nickName || ('addrflow_addressBook' | translate)">
      @if (enableSetDefault()) {
        <button appRow icon="home" [heading]="'addrflow_default' | translate" (click)="setAsDefault()"></button>
      }
      <button appRow icon="edit" [heading]="'locationadd_buttonEdit' | translate" (click)="edit()"></button>
      @if (addressItem().isDefault !== 'Y') {
        <button appRow icon="trash" [heading]="'common_buttonDelete' | translate" (click)="delete()"></button>
      }
    </app-drawer-frame>
  `,
})
export class SelectedAddressPopoverPage {
  private readonly alerts = inject(AlertUtil);
  private readonly book = inject(AddressBook);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly acting = new Attempt();

  readonly addressItem = input.required<UserAddress>();

  /**
   * All three conditions have to hold. With `countryCd` at BE, the user's own address in FR can be
   * edited and deleted, but not made the default.
   */
  protected readonly enableSetDefault = computed(() => {
    const { isMyAddress, isDefault, ctryCd } = this.addressItem();
    return isMyAddress === 'Y' && isDefault !== 'Y' && ctryCd === this.globals.countryCd();
  });

  protected setAsDefault(): Promise<void> {
    return this.acting.run(async () => {
      // Closes only on success, so that after a failure the menu is still there for another try.
      if (await this.change('setDefaultAddress', () => this.book.setDefaultAddress(this.addressItem()._id ?? ''))) await this.close();
    });
  }

  protected edit(): Promise<void> {
    return this.acting.run(async () => {
      const addressData = this.addressItem();
      // Anything but 'Y' counts as somebody else's address, a missing mark included.
      const addressType =
        addressData.isMyAddress === 'Y' ? Pages.ADDRBOOK_TYPE_ADDRESSBOOK_PA_UPDATE : Pages.ADDRBOOK_TYPE_ADDRESSBOOK_SA_UPDATE;
      await this.close();
      await this.overlays.drawer('add-address-new', { addressPage: Pages.ADDRBOOK_TYPE_ADDRESSBOOK, addressType, addressData });
    });
  }

  protected delete(): Promise<void> {
    return this.acting.run(async () => {
      // The menu goes before the question comes, so a "no" leaves neither of them open.
      await this.close();
      const isSure = await this.alerts.confirm(
        'deleteaddress_modDelete',
        'deleteaddress_sure',
        'deleteaddress_noDel',
        'deleteaddress_yesDel',
      );
      // The boolean is dropped here because the menu is closed already and `change` has told of a
      // failure itself.
      if (isSure) await this.change('deleteUserAddress', () => this.book.deleteUserAddress(this.addressItem()));
    });
  }

  /** False when it has failed, which the user is told. */
  private async change(name: string, work: () => Promise<void>): Promise<boolean> {
    try {
      await this.alerts.while(work);
      return true;
    } catch (error) {
      await this.alerts.showSystemError('MyAddress', `MyAddress:${name}()`, error);
      return false;
    }
  }

  private close(): Promise<void> {
    return this.overlays.close('selected-address-popover');
  }
}

/*
 * Lists the terms of the offer sorted by code, marks the one whose code matches the current
 * choice, and hands the tapped entry back to the sheet that opened the drawer.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ShipmentCustomTerms } from '@app/core/records/payment-selections';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { Overlays } from '@app/ui/navigation/overlays';
import { Inputs } from '@app/ui/navigation/screens';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { OrderByPipe } from '@app/ui/pipes/order-by.pipe';

/** The terms of trade on offer; closes with the chosen ones. */
@Component({
  selector: 'app-duties-and-taxes-list',
  imports: [ArrowKeysDirective, DrawerFrameComponent, OrderByPipe, RowComponent, TranslatePipe],
  template: `
    <app-drawer-frame appArrowKeys [heading]="'clickflow_customs' | translate">
      @for (terms of data().customTermList | orderBy: 'code'; track terms) {
        <button appRow [heading]="terms.code + ' - ' + terms.value" [chosen]="terms.code === data().code" (click)="choose(terms)"></button>
      }
    </app-drawer-frame>
  `,
})
export class DutiesAndTaxesListPage {
  private readonly overlays = inject(Overlays);

  /**
   * The code only marks a row, so one that isn't in customTermList leaves all rows unmarked.
   */
  readonly data = input.required<Inputs<'duties-and-taxes-list'>['data']>();

  protected choose(terms: ShipmentCustomTerms): Promise<void> {
    // Returns the whole entry and not just its code, since the opener builds its terms from it:
    // the row "DAP - At place" gives code DAP and value At place.
    return this.overlays.close('duties-and-taxes-list', terms);
  }
}

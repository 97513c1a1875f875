import { Component, computed, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { ExplainedComponent } from '@app/ui/parts/explained.component';
import { InfoDrawerComponent } from '@app/ui/parts/info-drawer.component';

const INSURANCE = { title: 'walkflow_shipIns', content: ['clickflow_insurance_details_gb'], payment: 'clickflow_insurance_payment_gb' };
const LIABILITY = {
  title: 'clickflow_liability_gb',
  content: ['clickflow_liability_details_gb', 'clickflow_liability_lost_gb'],
  payment: 'clickflow_liability_payment_gb',
};

/** Explains the insurance of packages or the extended liability for documents, and how it is charged. */
@Component({
  selector: 'app-insurance-liability-drawer',
  imports: [ExplainedComponent, InfoDrawerComponent, TranslatePipe],
  template: `
    <app-info-drawer [heading]="labels().title | translate">
      @for (paragraph of labels().content; track paragraph) {
        <p>{{ paragraph | translate }}</p>
      }
      <app-explained [term]="'clickflow_charge_gb' | translate" [text]="labels().payment | translate" />
    </app-info-drawer>
  `,
})
export class InsuranceLiabilityDrawerPage {
  readonly isItPackage = input(false);

  protected readonly labels = computed(() => (this.isItPackage() ? INSURANCE : LIABILITY));
}

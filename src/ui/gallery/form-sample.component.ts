/*
 * Keeps all values of a sample form in one signal and lays rules over it, so that the fields,
 * their errors and the final check work on the same data. What is entered goes into that signal,
 * and the rules that read it run again by themselves. Sending emits an event once the check
 * agrees.
 */
import { Component, output, signal } from '@angular/core';
import { form, readonly } from '@angular/forms/signals';
import { IonContent } from '@ionic/angular';
import { injectCheckForm } from '../forms/check-form';
import { FORM_PARTS } from '../forms/form-parts';
import { mandatory, rule } from '../forms/rules';
import { ButtonBarComponent } from '../parts/button-bar.component';
import { ButtonComponent } from '../parts/button.component';
import { CardComponent } from '../parts/card.component';
import { CheckRowComponent } from '../parts/check-row.component';
import { ChooserComponent } from '../parts/chooser.component';
import { ErrorLineComponent } from '../parts/error-line.component';
import { FactRowComponent } from '../parts/fact-row.component';
import { PageHeaderComponent } from '../parts/page-header.component';
import { PhoneInputComponent } from '../parts/phone-input.component';
import { RadioGroupComponent } from '../parts/radio-group.component';
import { RadioRowComponent } from '../parts/radio-row.component';
import { SegmentComponent } from '../parts/segment.component';
import { StepIndicatorComponent } from '../parts/step-indicator.component';
import { SumLineComponent } from '../parts/sum-line.component';

/** A working form with every kind of field, and the parts of a shipment's steps. */
@Component({
  selector: 'app-form-sample',
  imports: [
    FORM_PARTS,
    ButtonBarComponent,
    ButtonComponent,
    CardComponent,
    CheckRowComponent,
    ChooserComponent,
    ErrorLineComponent,
    FactRowComponent,
    IonContent,
    PageHeaderComponent,
    PhoneInputComponent,
    RadioGroupComponent,
    RadioRowComponent,
    SegmentComponent,
    StepIndicatorComponent,
    SumLineComponent,
  ],
  templateUrl: './form-sample.component.html',
})
export class FormSampleComponent {
  private readonly check = injectCheckForm();

  readonly leave = output();

  protected readonly kinds = [
    { value: 'documents', label: 'Documents' },
    { value: 'packages', label: 'Packages' },
  ];
  /**
   * Weight and sizes are texts, empty while nothing is entered. The length starts at 130, so its
   * rule objects from the outset.
   */
  protected readonly model = signal({
    country: 'Portugal',
    postcode: '',
    city: '',
    phone: '',
    kind: 'packages',
    weight: '0.5',
    length: '130',
    width: '20',
    height: '',
    currency: '',
    payment: '',
    terms: false,
  });
  /**
   * Must stand below `model`, which it reads while the class is made. The messages take the place
   * of label keys: a key without a translation is shown as it is.
   */
  protected readonly fields = form(this.model, (path) => {
    readonly(path.country);
    for (const text of [path.postcode, path.city, path.phone, path.height]) mandatory(text);
    for (const choice of [path.currency, path.payment]) mandatory(choice, { problem: 'Please choose one.' });
    mandatory(path.terms, { problem: 'Please accept the terms.' });
    // An empty length counts as 0 and passes; so does a text that is no number, since NaN is not
    // above 120.
    rule(path.length, (text) => Number(text) > 120 && 'At most 120 cm.');
    // This rule needs two values, so it is laid on the whole form, and its error belongs to the
    // form rather than to one field. Choosing any currency settles it, as does another way to pay.
    rule(path, ({ payment, currency }) => payment === 'bank' && !currency && 'Online banking needs a currency.');
  });

  protected async send(): Promise<void> {
    if (await this.check(this.fields)) this.leave.emit();
  }
}

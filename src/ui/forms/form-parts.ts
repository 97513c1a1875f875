import { FormField } from '@angular/forms/signals';
import { FieldComponent } from '../parts/field.component';
import { InputComponent } from '../parts/input.component';
import { FormDirective } from './form.directive';

// Angular's compiler wants the members of an exported list exported beside it.
export { FieldComponent, FormDirective, FormField, InputComponent };

/** What nearly every form has in its `imports`. */
export const FORM_PARTS = [FieldComponent, FormDirective, FormField, InputComponent] as const;

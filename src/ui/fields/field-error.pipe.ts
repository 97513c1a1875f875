import { inject, Pipe, PipeTransform } from '@angular/core';
import { AbstractControl } from '@angular/forms';
import { TranslateService } from '@ngx-translate/core';

/**
 * What is wrong with a form control that the user has touched or changed:
 * `[error]="email | fieldError: { required: 'field_errormessage_extension', email: 'login_invalidEmail' }"`.
 */
@Pipe({ name: 'fieldError', pure: false })
export class FieldErrorPipe implements PipeTransform {
  private readonly translate = inject(TranslateService);

  transform(control: AbstractControl | null | undefined, messages: Record<string, string>): string {
    if (!control?.invalid || !(control.touched || control.dirty)) return '';
    return Object.keys(control.errors ?? {})
      .filter((error) => messages[error])
      .map((error) => this.translate.instant(messages[error]))
      .join(' ');
  }
}

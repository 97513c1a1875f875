import { inject, Pipe, PipeTransform } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { withColon } from '@app/core/utils/punctuation';

/** The same as the pipe, for texts that are joined in code. */
export function injectColon(): (label: string, text: string) => string {
  const { currentUser } = inject(Globals);
  return (label, text) => withColon(label, text, currentUser().userLanguageCode);
}

/** "From: Belgium", with the colon as the user's language writes it: `'common_from' | translate | colon: country`. */
@Pipe({ name: 'colon' })
export class ColonPipe implements PipeTransform {
  private readonly join = injectColon();

  transform(label: string, text = ''): string {
    return this.join(label, text);
  }
}

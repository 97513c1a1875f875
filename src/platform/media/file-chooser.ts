import { Injectable } from '@angular/core';

/** Files that the user picks on the device. */
@Injectable({ providedIn: 'root' })
export class FileChooser {
  /**
   * Nothing when the user leaves without a file. `accept` narrows the choice as in a file field; "image/*" offers the photo
   * library too. Fails when too long after the user's tap.
   */
  choose(accept = ''): Promise<File | undefined> {
    const field = document.createElement('input');
    field.type = 'file';
    field.accept = accept;
    return new Promise((resolve) => {
      field.addEventListener('change', () => resolve(field.files?.[0]));
      field.addEventListener('cancel', () => resolve(undefined));
      field.showPicker();
    });
  }
}

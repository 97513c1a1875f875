import { Component, computed, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { DeclarationData } from '@app/core/records/declaration';
import { OutsideLinks } from '@app/shared/links/outside-links';
import { injectNumberFormat } from '@app/ui/forms/number-format';
import { DisclosureComponent } from '@app/ui/parts/disclosure.component';
import { mrnAddress, mrnDescription } from './mrn-description';

/** Says when an export needs a number, in two lines until it is opened. Every link in it leads to the one address of the record. */
@Component({
  selector: 'app-mrn-description',
  imports: [DisclosureComponent, TranslatePipe],
  template: `
    <!-- eslint-disable-next-line @angular-eslint/template/click-events-have-key-events, @angular-eslint/template/interactive-supports-focus -- the links inside take the keys -->
    <div
      class="prose muted"
      [class.cut]="!isOpen()"
      [innerHTML]="markup()"
      (click)="openMRNLink($event)"
      (focusin)="isOpen.set(true)"
    ></div>
    <button appDisclosure [open]="isOpen()" (click)="isOpen.set(!isOpen())">
      {{ (isOpen() ? 'customs_readLess' : 'customs_readMore') | translate }}
    </button>
  `,
  styles: `
    .prose {
      margin-block-end: 6px;
    }
    .cut {
      max-block-size: 2lh;
      overflow: clip;
    }
  `,
})
export class MRNDescriptionComponent {
  private readonly format = injectNumberFormat();
  private readonly links = inject(OutsideLinks);
  private readonly settings = inject(Globals).generalSettings;

  readonly declarations = input.required<DeclarationData>();

  private readonly address = computed(() => mrnAddress(this.declarations().MRNDescURL, this.settings().garvioURL));
  protected readonly markup = computed(() => mrnDescription(this.declarations(), this.address(), this.format));
  protected readonly isOpen = signal(false);

  protected async openMRNLink(tap: Event): Promise<void> {
    tap.preventDefault();
    const target = tap.target as Element;
    const isLink = !!target.closest('a') || (target.localName === 'span' && target.textContent.startsWith('http'));
    if (isLink && this.address())
      await this.links.openDocument(this.address(), { module: 'MRN', error: 'The document could not be opened' });
  }
}

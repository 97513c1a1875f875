import { afterNextRender, Component, computed, ElementRef, inject, Injector, model } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { OutsideLinks, webAddress } from '@app/shared/links/outside-links';
import { DisclosureComponent } from '@app/ui/parts/disclosure.component';

const NOTES = ['deliveryservice_estimates', 'deliveryservice_surcharges', 'deliveryservice_indications', 'deliveryservice_shipment'];

/** Where the terms of carriage stand for the user's country and language; nothing where the country names no address. */
export function carriageTermsAddress(globals: Globals): string | undefined {
  const pattern = globals.generalSettings().shipmentCreationCarriageTermsURL ?? '';
  const langCd = globals.currentUser().userLanguageCode ?? 'en';
  return webAddress(pattern.replace('{ctryCd}', globals.countryCd().toLowerCase()).replace('{langCd}', langCd.toLowerCase()))?.href;
}

/** The small print below prices, with the link to the terms of carriage. */
@Component({
  selector: 'app-rates-disclaimer',
  imports: [DisclosureComponent, TranslatePipe],
  template: `
    <button appDisclosure [open]="open()" (click)="openDisclaimerSection()">{{ 'shipping_disclaimer' | translate }}</button>
    @if (open()) {
      @for (note of notes; track note) {
        <p class="muted">{{ note | translate }}</p>
      }
      @if (terms(); as address) {
        <p class="muted" [innerHTML]="linked('deliveryservice_terms' | translate, address)"></p>
      }
    }
  `,
  host: { '(click)': 'followTermsLink($event)' },
  styles: `
    :host {
      display: grid;
      justify-items: start;
      gap: 8px;
      padding: 8px 4px;
    }
  `,
})
export class RatesDisclaimerComponent {
  private readonly element = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly globals = inject(Globals);
  private readonly injector = inject(Injector);
  private readonly links = inject(OutsideLinks);

  readonly open = model(false);

  protected readonly notes = NOTES;
  protected readonly terms = computed(() => carriageTermsAddress(this.globals));

  protected linked(text: string, address: string): string {
    return text.replace('#1', () => address).trim();
  }

  protected openDisclaimerSection(): void {
    this.open.update((open) => !open);
    afterNextRender(() => this.element.scrollIntoView({ block: 'nearest', behavior: 'smooth' }), { injector: this.injector });
  }

  protected followTermsLink(tap: Event): void {
    const address = this.terms();
    if (!address || !(tap.target as Element).closest('.tnc-shipmentcreation-viewmore2')) return;
    tap.preventDefault();
    void this.links.open(address);
  }
}

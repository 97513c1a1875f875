/*
 * Shows the notices for a lane as HTML in a popover and handles clicks on the links inside them.
 * The inputs decide which blocks appear, with a rule between them when both do. Markup set through
 * innerHTML can't carry Angular handlers, so the host listens for clicks that bubble up from the
 * whole popover. A click that yields a web address goes on to the in-app browser.
 */
import { Component, inject, input } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { InAppBrowser } from '@app/platform/browser/in-app-browser';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { PopoverFrameComponent } from '@app/ui/parts/popover-frame.component';

/** Tells that a destination is under sanctions, and what holds up shipments on a lane. */
@Component({
  selector: 'app-lanealert-popover',
  imports: [ButtonBarComponent, ButtonComponent, PopoverFrameComponent, TranslatePipe],
  template: `
    <app-popover-frame icon="warn" [heading]="'clickflow_unsanctionImportant' | translate">
      @if (isUNSanctionedCtry()) {
        <div [innerHTML]="unSanctionedDesc()"></div>
      }
      @if (isUNSanctionedCtry() && isBrevantAlert()) {
        <hr />
      }
      @if (isBrevantAlert()) {
        @for (alert of brevantAlertDesc(); track $index) {
          <div [innerHTML]="alert"></div>
        }
      }
      <app-button-bar>
        <button appButton (click)="close()">{{ 'common_labelOk' | translate }}</button>
      </app-button-bar>
    </app-popover-frame>
  `,
  host: { '(click)': 'openLink($event)' },
  styles: `
    div {
      overflow-wrap: anywhere;
    }
    hr {
      inline-size: 100%;
      margin-block: 4px;
      border-block-start: 1px solid var(--line);
    }
  `,
})
export class LaneAlertPopoverPage {
  private readonly browser = inject(InAppBrowser);
  private readonly overlays = inject(Overlays);
  /**
   * Runs until the browser window has closed, so a second tap meanwhile opens no second window.
   */
  private readonly reading = new Attempt();

  readonly isUNSanctionedCtry = input(false);
  readonly unSanctionedDesc = input('');
  readonly isBrevantAlert = input(false);
  readonly brevantAlertDesc = input<readonly string[]>([]);

  /** Opens a link, or a span whose text is an address, as long as it leads to a web page. */
  protected async openLink(event: Event): Promise<void> {
    const tapped = event.target as Element;
    const link = tapped.closest('a');
    if (link) event.preventDefault();
    // A link counts by its href, not by its text. Without a link around the tapped element, the
    // text of the nearest span counts. An anchor without href gives an empty string, which the
    // next check refuses.
    const address = (link ? link.getAttribute('href') : tapped.closest('span')?.textContent)?.trim() ?? '';
    // The whole text must be one http or https address without blanks inside: "tel:123" ends here,
    // its own navigation already prevented.
    if (!/^https?:\/\/\S+$/i.test(address)) return;
    await this.reading.run(async () => {
      await this.browser.openLink(address).closed;
    });
  }

  protected close(): Promise<void> {
    return this.overlays.close('lanealert-popover');
  }
}

import { Component, DestroyRef, inject, input, signal } from '@angular/core';
import { form } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { validateNonASCIIInput } from '@app/core/utils/string-util';
import { RatesService } from '@app/services/shipping/rates.service';
import { refusedIn } from '@app/shared/places/characters';
import { PromoCodes } from '@app/shared/rates/promo-codes';
import { injectCheckForm } from '@app/ui/forms/check-form';
import { FORM_PARTS } from '@app/ui/forms/form-parts';
import { mandatory, refusalOf, rule } from '@app/ui/forms/rules';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonBarComponent } from '@app/ui/parts/button-bar.component';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';

/** Takes a promo code, and closes with it once the backend has accepted it. */
@Component({
  selector: 'app-promo-code-drawer',
  imports: [ButtonBarComponent, ButtonComponent, DrawerFrameComponent, FORM_PARTS, TranslatePipe],
  template: `
    <app-drawer-frame [heading]="'promo_havePromoCode' | translate">
      <form appForm (send)="applyPromoCode()">
        <app-field [label]="'common_promo' | translate" [error]="refusal() | translate">
          <app-input
            dir="ltr"
            autocapitalize="characters"
            autocomplete="off"
            enterkeyhint="go"
            [clean]="inCapitals"
            [formField]="fields.promoCode"
          />
        </app-field>
      </form>
      <app-button-bar>
        <button appButton [busy]="checking.running()" (click)="applyPromoCode()">{{ 'common_apply' | translate }}</button>
      </app-button-bar>
    </app-drawer-frame>
  `,
})
export class PromoCodeDrawerPage {
  private readonly check = injectCheckForm();
  private readonly overlays = inject(Overlays);
  private readonly promoCodes = inject(PromoCodes);
  private readonly rates = inject(RatesService);
  private readonly destroyRef = inject(DestroyRef);

  readonly bkgDtm = input.required<string>();
  readonly originCountryCode = input.required<string>();
  readonly destinationCountryCode = input.required<string>();
  readonly senderEmail = input<string>();
  readonly timezoneOffset = input.required<string>();

  protected readonly inCapitals = (text: string) => text.toUpperCase();
  protected readonly checking = new Attempt();
  protected readonly fields = form(signal({ promoCode: '' }), ({ promoCode }) => {
    mandatory(promoCode);
    rule(promoCode, (text) => refusedIn(text, validateNonASCIIInput));
  });
  protected readonly refusal = refusalOf(this.fields.promoCode);

  protected applyPromoCode(): Promise<void> {
    return this.checking.run(async () => {
      if (!(await this.check(this.fields))) return;
      const typed = () => this.fields.promoCode().value().trim();
      const promoCode = typed();
      const refusal = await this.validatePromoCodeOnline(promoCode);
      if (this.destroyRef.destroyed || typed() !== promoCode) return;
      if (refusal) this.refusal.set(refusal);
      else await this.overlays.close('promo-code-drawer', { isPromocodeValid: 'Y', promoCode });
    });
  }

  /** The label key of why the code can't be used; nothing for a good one. */
  private async validatePromoCodeOnline(promocode: string): Promise<string | undefined> {
    const reply = await this.rates
      .validatePromocode({
        bkgDtm: this.bkgDtm(),
        originCountryCode: this.originCountryCode(),
        destinationCountryCode: this.destinationCountryCode(),
        senderEmail: this.senderEmail() ?? '',
        promocode,
        timezoneOffset: this.timezoneOffset(),
      })
      .catch(() => null);
    if (reply?.isPromocodeValid === 'Y') return undefined;
    return reply?.error ? this.promoCodes.errorLabel(reply.error) : 'common_serverError';
  }
}

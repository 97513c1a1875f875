import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { ACCOUNT_TYPE_TRANSPORTATIONCHARGESACC } from '@app/core/constants/payment';
import { PaymentOffer, PaymentSelections } from '@app/core/records/payment-selections';
import { Overlays } from '@app/ui/navigation/overlays';
import { asksForDuties, isAnswered, selectionsOf, Translate, whoPaysOf, withTransportPayer } from './who-pays';

/** Asks who pays a shipment: mostly with a single list, and with the whole sheet when more than the transport is to be settled. */
@Injectable({ providedIn: 'root' })
export class PayersPrompt {
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);
  private readonly label: Translate = (key) => this.translate.instant(key);

  /** Nothing when the earlier choice stays. `isReset` voids it, since the user has added an account. */
  async ask(offer: PaymentOffer, chosen?: PaymentSelections): Promise<PaymentSelections | { isReset: boolean } | undefined> {
    const who = whoPaysOf(chosen, offer, this.label);
    if (who.transport && (asksForDuties(offer) || who.transport.kind === 'thirdParty')) {
      return this.overlays.drawer('describe-payment', { offer, chosen });
    }
    const data = { type: ACCOUNT_TYPE_TRANSPORTATIONCHARGESACC, payer: who.transport, ...offer } as const;
    const { payer: transport, accountAdded: isReset = false } = (await this.overlays.drawer('account-selection-drawer', { data })) ?? {};
    if (!transport) return { isReset };
    const now = withTransportPayer(who, transport, this.label);
    if (isAnswered(now, offer)) return selectionsOf(now, chosen?.shipperAcc ?? '', this.label);
    return this.overlays.drawer('describe-payment', { offer, chosen, transport });
  }
}

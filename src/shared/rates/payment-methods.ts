import { computed, inject, Injectable } from '@angular/core';
import { Globals } from '@app/core/globals/globals';
import { isLikeWorldlinePaymentProviderHandling } from '@app/core/utils/shipping-util';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { LookUps } from '@app/ui/forms/look-ups';

/** The logos of the ways to pay online, where the user's country shows them. For a page that provides `LookUps` too. */
@Injectable()
export class PaymentMethods {
  private readonly globals = inject(Globals);
  private readonly settings = inject(ShipmentSettingsService);
  private readonly provider = computed(() => this.globals.generalSettings().shipmentCreationPaymentProvider ?? '');
  private readonly cards = inject(LookUps).add({
    params: this.provider,
    loader: () => this.getPaymentCardTypeAppCountry(),
    defaultValue: [],
  });

  readonly logos = computed(() =>
    this.cards.value().map(({ mimeType, logo, description, paymentMethod }) => ({
      name: description ?? paymentMethod ?? '',
      address: `data:${mimeType};base64,${logo}`,
    })),
  );

  private async getPaymentCardTypeAppCountry(): Promise<
    { mimeType: string; logo: string; description?: string; paymentMethod?: string }[]
  > {
    if (this.globals.generalSettings().shipmentCreationShowSupportedPayment !== 'Y') return [];
    return isLikeWorldlinePaymentProviderHandling(this.provider())
      ? this.settings.getShipmentPaymentCardType(this.globals.countryCd())
      : this.settings.getShipmentPaymentCardTypeIXO(this.globals.countryCd());
  }
}

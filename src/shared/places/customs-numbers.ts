/*
 * Turns three shipment settings into answers of yes, no or unknown. Each method asks the settings
 * service for one country and passes the pending reply to `isWanted`; a failed request rejects for
 * the caller.
 */
import { inject, Injectable } from '@angular/core';
import { SettingValue } from '@app/core/records/shipment-settings';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';

/** Whether a country's customs want a party's number for a dutiable shipment; nothing where the country has no such setting. */
@Injectable({ providedIn: 'root' })
export class CustomsNumbers {
  private readonly settings = inject(ShipmentSettingsService);

  wantsShipperVAT(countryCd: string): Promise<boolean | undefined> {
    return isWanted(this.settings.getVATTaxIdDutiableMandatoryInputSettings(countryCd, true));
  }

  wantsReceiverVAT(countryCd: string): Promise<boolean | undefined> {
    return isWanted(this.settings.getVATTaxIdDutiableMandatoryInputSettings(countryCd, false));
  }

  wantsShipperEORI(countryCd: string): Promise<boolean | undefined> {
    return isWanted(this.settings.getShipperEORIDutiableMandatoryInputSettings(countryCd));
  }
}

/**
 * The first entry decides: "Y" gives true, any other text false. A null reply, an empty list or an
 * empty value gives `undefined`, which callers must tell apart from false.
 */
async function isWanted(asking: Promise<SettingValue[] | null>): Promise<boolean | undefined> {
  const value = (await asking)?.[0]?.value;
  return value ? value === 'Y' : undefined;
}

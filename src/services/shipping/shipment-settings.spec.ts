import { TestBed } from '@angular/core/testing';
import { annsPhone } from '@app/testing/signed-in';
import { ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { ShipmentSettingsService } from './shipment-settings.service';

describe('what a country asks of shipments', () => {
  it('has an answer to every question', async () => {
    await annsPhone();
    const settings = TestBed.inject(ShipmentSettingsService);
    const labels = TestBed.inject(ShipmentLabelsService);

    const answers = {
      declaredValue: settings.getDeclaredValueForCountry(),
      insurance: settings.getInsuranceSettings('clickFlow'),
      units: settings.getShipmentItemUnits('BE'),
      purposes: settings.getShipmentPurposes('BE'),
      items: settings.getShipmentItems('BE', 'US'),
      commodities: settings.getShipmentCommoditySettings('BE'),
      prohibited: settings.getProhibitedItemsList('BE', 'US'),
      terms: settings.getShipmentCustomTerms('BE'),
      locations: settings.getShipmentPickupSettings('BE').then((reply) => reply?.pickupSettings?.pickupLocations),
      cards: settings.getShipmentPaymentCardType('BE'),
      methods: settings.getShipmentPaymentCardTypeIXO('US'),
      blocked: settings.getShipmentBlockCountries('BE'),
      eur1: settings.getShipmentEUR1DecSettings('BE'),
      cites: settings.getShipmentCITIESDecSettings('BE'),
      nafta: settings.getShipmentNAFTAPrintSettings('US'),
      naftaCountries: settings.getShipmentNAFTAEnabledCountrySettings('US'),
      origin: settings.getShipmentCertificateOriginSettings('BE'),
      mrn: settings.getShipmentMRNPaperworkSettings('BE'),
      procedures: settings.getShipmentMRNCustomProcessList('BE'),
      liability: labels.getDocumentCompensationLabel(),
      keyFacts: labels.getInsuranceKeyFactsLabel(),
      taxDocument: labels.getShipmentTaxDocumentSettings('BR', 'CPF'),
      receipt: labels.getVATReceiptLabel('BE', 'en'),
    };

    for (const [question, answer] of Object.entries(answers)) expect((await answer)?.length, question).toBeGreaterThan(0);
  });

  it('tells the tax numbers of sender and receiver apart', async () => {
    await annsPhone();
    const settings = TestBed.inject(ShipmentSettingsService);

    expect(await settings.getVATTaxIdDutiableMandatoryInputSettings('MX', true)).toEqual([{ value: 'Y' }]);
    expect(await settings.getVATTaxIdDutiableMandatoryInputSettings('MX', false)).toEqual([{ value: 'N' }]);
    expect(await settings.getShipperEORIDutiableMandatoryInputSettings('GB')).toEqual([{ value: 'Y' }]);
  });
});

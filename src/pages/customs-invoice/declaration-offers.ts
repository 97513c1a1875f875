/*
 * Builds the offer of customs declarations for a shipment from country settings, address rules and
 * labels. The method find decides which of two independent halves apply, the printed documents and
 * the export number, loads them side by side and lays them over empty defaults. A half that
 * doesn't apply leaves its defaults, while a lookup that rejects makes find reject, so a failure
 * isn't taken for an empty offer. Texts come from the backend's labels, with the app's own label
 * or an empty string as the fallback.
 */
import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import * as Labels from '@app/core/constants/content-labels';
import * as Customs from '@app/core/constants/customs';
import { Globals } from '@app/core/globals/globals';
import { CustomProcess, DeclarationData, newDeclarationData } from '@app/core/records/declaration';
import { FinalData } from '@app/core/records/final-data';
import { SettingValue } from '@app/core/records/shipment-settings';
import { decimalValue } from '@app/core/utils/decimal-text';
import { isUnreachable } from '@app/services/backend/outage';
import { ShipmentLabelsService } from '@app/services/country/shipment-labels.service';
import { ShipmentSettingsService } from '@app/services/shipping/shipment-settings.service';
import { DeclaredValueLimits } from '@app/shared/rates/declared-value-limits';
import { AddressSettingsDao } from '@app/storage/dao/address-settings.dao';

/** Where the backend keeps the title of a declaration, and the app's own label for when it has none. */
type Title = readonly [type: string, labelKey: string, ownLabel: string];

const INVOICE = Labels.SHIPMENTLABELCMS_TYPE_INVOICE;
/**
 * The order matters: titleIf unpacks the tuple by position, as label type, label key and the app's
 * own translation key.
 */
const EUR1: Title = [INVOICE, Labels.SHIPMENTLABELCMS_LABEL_EUR1DECLARATIONSTATEMENT, 'invoice_eur1'];
const CITES: Title = [INVOICE, Labels.SHIPMENTLABELCMS_TYPE_CITIESDECLARATIONSTATEMENT, 'invoice_cites'];
const NAFTA: Title = [INVOICE, Labels.SHIPMENTLABELCMS_TYPE_NAFTADECLARATIONSTATEMENT, 'invoice_nafta'];
const CERTIFICATE: Title = [
  Labels.SHIPMENTLABELCMS_TYPE_CERTIFICATEOFORIGIN,
  Labels.SHIPMENTLABELCMS_LABELKEY_CERTIFICATEOFORIGIN,
  'clickflow_shipmentCOOLabel',
];

/** Finds out which declarations the sender's country offers, and whether it wants an export number (MRN). */
@Injectable({ providedIn: 'root' })
export class DeclarationOffers {
  private readonly addressSettings = inject(AddressSettingsDao);
  private readonly globals = inject(Globals);
  private readonly labels = inject(ShipmentLabelsService);
  private readonly limits = inject(DeclaredValueLimits);
  private readonly settings = inject(ShipmentSettingsService);
  private readonly translate = inject(TranslateService);

  /** What is offered, with the user's `earlier` choices; nothing when the step of the declarations has nothing to ask. */
  async find(shipment: FinalData, earlier = newDeclarationData()): Promise<DeclarationData | undefined> {
    const { scEnableMRN, scEnablePrintAdditionalDoc } = this.globals.generalSettings();
    const { shipmentOnline, dutiable } = shipment.ratesDTOData;
    // A setting names the kind of shipment it is meant for. 'clickflow' is on only for an online
    // shipment, 'walkflow' only for the others, 'both' for either, and a missing setting is off.
    const isOn = (setting?: string) => setting === 'both' || setting === (shipmentOnline ? 'clickflow' : 'walkflow');
    // The documents need an invoice created in the app, and the export number a dutiable shipment.
    // A condition that fails puts undefined in its place, and nothing is requested for that half.
    const [documents, mrn] = await Promise.all([
      shipment.shipmentCreationData?.createInvoice && isOn(scEnablePrintAdditionalDoc) ? this.documents(shipment, earlier) : undefined,
      dutiable === 'Y' && isOn(scEnableMRN) ? this.mrn(shipment, earlier) : undefined,
    ]);
    // Spreading undefined adds nothing, so a skipped half falls back to the defaults and the
    // user's earlier choices in it are dropped. A ticked EUR.1, for instance, is unticked once the
    // sender brings an own invoice.
    const offer = { ...newDeclarationData(), ...documents, ...mrn };
    return offer.isEUR1 || offer.isCITIES || offer.isNAFTA || offer.isCertOrigin || offer.isMRN ? offer : undefined;
  }

  private async documents({ ratesDTOData }: FinalData, earlier: DeclarationData): Promise<Partial<DeclarationData>> {
    const from = ratesDTOData.fromLocObj.ctryCd;
    // Takes a promise that is already running, so the four settings are requested together, and a
    // title is looked up only after its own setting has said yes.
    const titleIf = async (isOffered: Promise<boolean>, [type, labelKey, ownLabel]: Title) =>
      (await isOffered) ? this.text(from, type, labelKey, this.translate.instant(ownLabel)) : '';
    const [EUR1Title, CITIESTitle, NAFTATitle, CertOriginTitle] = await Promise.all([
      titleIf(isYes(this.settings.getShipmentEUR1DecSettings(from)), EUR1),
      titleIf(isYes(this.settings.getShipmentCITIESDecSettings(from)), CITES),
      titleIf(this.isNAFTA(from, ratesDTOData.toLocObj.ctryCd), NAFTA),
      titleIf(isYes(this.settings.getShipmentCertificateOriginSettings(from)), CERTIFICATE),
    ]);
    // The flags are derived from the titles: an empty title means not offered. The earlier ticks
    // are copied as they are, even beside a flag that is false.
    return {
      isEUR1: !!EUR1Title,
      EUR1Title,
      checkEUR1: earlier.checkEUR1,
      isCITIES: !!CITIESTitle,
      CITIESTitle,
      checkCITIES: earlier.checkCITIES,
      isNAFTA: !!NAFTATitle,
      NAFTATitle,
      checkNAFTA: earlier.checkNAFTA,
      isCertOrigin: !!CertOriginTitle,
      CertOriginTitle,
      checkCertOrigin: earlier.checkCertOrigin,
    };
  }

  private async isNAFTA(from: string, to: string): Promise<boolean> {
    // The list of countries is requested only when the sender's country has this declaration at
    // all.
    if (!(await isYes(this.settings.getShipmentNAFTAPrintSettings(from)))) return false;
    // The destination must be listed too: from Canada the United States qualifies, Belgium
    // doesn't.
    return (await this.settings.getShipmentNAFTAEnabledCountrySettings(from)).some(({ value }) => value === to);
  }

  private async mrn(shipment: FinalData, { MRNData }: DeclarationData): Promise<Partial<DeclarationData> | undefined> {
    const from = shipment.ratesDTOData.fromLocObj.ctryCd;
    const rules = await this.addressSettings.getAddressSettings(from);
    const rule = rules.find(({ name }) => name === Customs.ADDRESS_MASTERREFERENCENUMBER);
    // A missing rule counts like a hidden one, and the texts and settings below aren't requested.
    if (rule?.visible !== 'Y') return undefined;

    // Without a fallback, so a text the backend doesn't have becomes an empty string.
    const text = (labelKey: string) => this.text(from, Labels.SHIPMENTLABELCMS_TYPE_MRNREFERENCENUMBER, labelKey);
    // Takes isDemanded out of the paperwork result, since it feeds isMandatoryMRN and isn't part
    // of the declaration data; the limit and its currency stay in threshold for the return value.
    const [{ isDemanded, ...threshold }, MRNCustomArray, MRNDesc, MRNDescURL, MRNItemErrorMsg, optionalNote] = await Promise.all([
      this.paperwork(shipment),
      this.procedures(from),
      text(Labels.SHIPMENTLABELCMS_LABEL_MRNDESC),
      text(Labels.SHIPMENTLABELCMS_LABEL_MRNDESCURL),
      text(Labels.SHIPMENTLABELCMS_LABEL_MRNITEMERRORMSG),
      text(Labels.SHIPMENTLABELCMS_LABEL_MRNINFOMSG),
    ]);
    const isMandatoryMRN = rule.mandatory === 'Y' || isDemanded;
    // The note tells that a number can be added, which would be wrong where one must be.
    const MRNInfoMsg = isMandatoryMRN ? '' : optionalNote;
    return { isMRN: true, isMandatoryMRN, MRNData, MRNCustomArray, MRNDesc, MRNDescURL, MRNItemErrorMsg, MRNInfoMsg, ...threshold };
  }

  /** A country may demand the number above a declared value, and for every paperless invoice. */
  private async paperwork({ ratesDTOData, deliveryOptionsData, shipmentCreationData }: FinalData) {
    const settings = await this.settings.getShipmentMRNPaperworkSettings(ratesDTOData.fromLocObj.ctryCd);
    // When a type occurs more than once its last entry counts, and a type that is absent reads as
    // an empty string.
    const valueOf = (name: string) => settings.findLast(({ type }) => type === name)?.value ?? '';
    const MRNCurrencyValue = valueOf(Customs.SHIPMENTLABELPAPERWORK_TYPE_MRNPRICEVALUE);
    const MRNCurrencyCode = valueOf(Customs.SHIPMENTLABELPAPERWORK_TYPE_MRNPRICECURRENCY);

    // The first delivery option is the one that counts. It must exist for an online shipment; for
    // others the check stops before it is read.
    const takesNoPaper = ratesDTOData.shipmentOnline && !!deliveryOptionsData[0].isPLT;
    const isPaperless = takesNoPaper && !!shipmentCreationData?.usingDigitalInvoice;
    const pltMRN = isPaperless && valueOf(Customs.SHIPMENTLABELPAPERWORK_TYPE_MRNMANDATORYPLT) === 'Y';
    // Expressed in the currency of the shipment, so it can be compared with the declared value
    // directly. It is awaited even when the paperless rule already demands the number, so an
    // outage here still rejects.
    const threshold = await this.threshold(MRNCurrencyValue, MRNCurrencyCode, ratesDTOData.currencyCode);
    // The limit itself is still free: with 1000, a declared value of 1000.00 demands nothing and
    // 1000.01 does.
    return { MRNCurrencyValue, MRNCurrencyCode, isDemanded: pltMRN || decimalValue(ratesDTOData.declaredValue) > threshold };
  }

  /** Unconverted where there is no exchange rate. */
  private async threshold(value: string, from: string, to: string): Promise<number> {
    // Thousands separators have to go first, because parseFloat stops at a comma and would read
    // '5,000' as 5.
    const amount = parseFloat(value.replaceAll(',', ''));
    // No readable limit means no demand, as no declared value exceeds Infinity. A limit of '0' is
    // kept, and then every positive value demands the number.
    if (Number.isNaN(amount)) return Infinity;
    return this.limits.convert(value, from.toUpperCase(), to.toUpperCase()).catch((error: unknown) => {
      // An outage is passed on, because the right limit is merely unknown then. Other failures,
      // such as a missing rate, fall back to the bare amount: 1000 in euros is then compared as
      // 1000 in dollars.
      if (isUnreachable(error)) throw error;
      return amount;
    });
  }

  private async procedures(countryCd: string): Promise<CustomProcess[]> {
    const procedures = await this.settings.getShipmentMRNCustomProcessList(countryCd);
    // The labels are requested together, yet the result keeps the order of the settings list.
    return Promise.all(
      procedures.map(async (procedure) => ({
        customProcessType: await this.text(
          countryCd,
          Labels.SHIPMENTLABELCMS_TYPE_MRNCUSTOMPROCEDURES,
          procedure.labelKey,
          procedure.label,
        ),
        customProcessCode: procedure.code,
        customProcessSelected: procedure.default === 'Y',
      })),
    );
  }

  private async text(countryCd: string, type: string, labelKey: string, fallback = ''): Promise<string> {
    // With || an empty label counts as missing too, and the fallback takes its place.
    return (await this.labels.textFor(countryCd, type, labelKey)) || fallback;
  }
}

/**
 * Only the first entry is looked at, and only an exact 'Y' is a yes; an empty list is a no. A
 * rejected reply rejects here as well and isn't turned into a no.
 */
async function isYes(reply: Promise<SettingValue[]>): Promise<boolean> {
  return (await reply).at(0)?.value === 'Y';
}

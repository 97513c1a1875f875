import { DeclarationData, MRNDetail, MRNItem, newDeclarationData } from '../records/declaration';
import { ShipmentCreation } from '../records/shipment-creation';

/** The declarations that were asked for and the export movement reference numbers; nothing when the shipment has neither. */
export function setShipmentCreationPrintAdditional(stored: ShipmentCreation): DeclarationData | undefined {
  const { eur1Declaration, citiesDeclaration, naftaDeclaration, isCertificateOfOrigin, mrnDetails = [] } = stored;
  const isAsked = [eur1Declaration, citiesDeclaration, naftaDeclaration, isCertificateOfOrigin].includes('Y');
  if (!isAsked && !mrnDetails.length) return undefined;
  return {
    ...newDeclarationData(),
    // Only what was offered could be asked for.
    isEUR1: eur1Declaration === 'Y',
    checkEUR1: eur1Declaration === 'Y',
    isCITIES: citiesDeclaration === 'Y',
    checkCITIES: citiesDeclaration === 'Y',
    isNAFTA: naftaDeclaration === 'Y',
    checkNAFTA: naftaDeclaration === 'Y',
    isCertOrigin: isCertificateOfOrigin === 'Y',
    checkCertOrigin: isCertificateOfOrigin === 'Y',
    MRNData: mrnDetails.map(setMRNData),
  };
}

function setMRNData({ mrnItemNo, mrnNumber, customProcess, customProcessCd }: MRNDetail, index: number): MRNItem {
  return {
    MRNItemNo: Number.parseInt(mrnItemNo) || index + 1,
    MRNNo: mrnNumber,
    customProcessType: customProcess,
    customProcessCode: customProcessCd,
  };
}

/** The declarations offered for goods, which of them are ticked, and the export movement reference numbers (MRN). */
export interface DeclarationData {
  isEUR1: boolean;
  isCITIES: boolean;
  isNAFTA: boolean;
  isCertOrigin: boolean;
  checkEUR1: boolean;
  checkCITIES: boolean;
  checkNAFTA: boolean;
  checkCertOrigin: boolean;
  EUR1Title: string;
  CITIESTitle: string;
  NAFTATitle: string;
  CertOriginTitle: string;
  MRNData: MRNItem[];
  isMRN: boolean;
  isMandatoryMRN: boolean;
  MRNDesc: string;
  MRNDescURL: string;
  MRNInfoMsg: string;
  MRNItemErrorMsg: string;
  MRNCurrencyValue: string;
  MRNCurrencyCode: string;
  MRNCustomArray: CustomProcess[];
}

export function newDeclarationData(): DeclarationData {
  return {
    isEUR1: false,
    isCITIES: false,
    isNAFTA: false,
    isCertOrigin: false,
    checkEUR1: false,
    checkCITIES: false,
    checkNAFTA: false,
    checkCertOrigin: false,
    EUR1Title: '',
    CITIESTitle: '',
    NAFTATitle: '',
    CertOriginTitle: '',
    MRNData: [],
    isMRN: false,
    isMandatoryMRN: false,
    MRNDesc: '',
    MRNDescURL: '',
    MRNInfoMsg: '',
    MRNItemErrorMsg: '',
    MRNCurrencyValue: '',
    MRNCurrencyCode: '',
    MRNCustomArray: [],
  };
}

/** One line of the MRN form. */
export interface MRNItem {
  MRNItemNo: number;
  MRNNo: string;
  customProcessType: string;
  customProcessCode: string;
}

/** An MRN line as stored and sent. */
export interface MRNDetail {
  mrnItemNo: string;
  mrnNumber: string;
  customProcess: string;
  customProcessCd: string;
}

/** A customs procedure. */
export interface CustomProcess {
  customProcessType: string;
  customProcessCode: string;
  customProcessSelected?: boolean;
}

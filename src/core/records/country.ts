import { transformTitleCase } from '../utils/string-util';

/** One country of the reference data. */
export interface Country {
  CtryCd: string;
  CtryNm: string;
  /** The name to show, where there is one. */
  cmsName?: string;
  /** The name to show in the list of the app's countries where `cmsName` is empty. */
  shortName?: string;
  /** Currency. */
  ISOCur?: string;
  /** International dialling code. */
  IntlDlInTelNo?: string;
  WgtUom?: string;
  DimUom?: string;
  DstnUom?: string;
}

/** The backend's own names are in capitals. */
export const countryNameOf = ({ cmsName, CtryNm }: Country): string => cmsName || transformTitleCase(CtryNm);

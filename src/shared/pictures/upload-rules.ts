import * as Uploads from '@app/core/constants/uploads';
import { GeneralSettings } from '@app/core/globals/general-settings';
import { decimalText } from '@app/core/utils/decimal-text';
import { PictureSize } from '@app/platform/media/pictures';
import { Inputs } from '@app/ui/navigation/screens';

/** What a file is for, as it is stored and sent: invoice, further customs document, logo or signature. */
export type UploadKind =
  | typeof Uploads.FILE_UPLOAD_TYPE_UI
  | typeof Uploads.FILE_UPLOAD_TYPE_UAI
  | typeof Uploads.FILE_UPLOAD_TYPE_CL
  | typeof Uploads.FILE_UPLOAD_TYPE_DS;

export interface UploadRules {
  /** What the popover that asks for the source reports to analytics. */
  type: Inputs<'shipment-creation-invoice-popover'>['type'];
  /** Extensions, in upper case. */
  fileTypes: readonly string[];
  /** In megabytes. */
  fileMaxSize: number;
  /** The name of a photo, before its number and extension. */
  photoName: string;
  /** Documents are collected, up to this many. */
  maxCount?: number;
  /** A logo or signature takes the place of the one before, and is scaled to this size if it is larger. */
  box?: PictureSize;
}

const DOCUMENT_TYPES = 'JPG^JPE^JPEG^GIF^PNG^TIFF^PDF';
const PICTURE_TYPES = 'JPG^PNG';
const DEFAULT_BOX: PictureSize = { width: 135, height: 105 };

const documents = (settings: GeneralSettings) =>
  ({
    type: Uploads.SHIPMENTCREATE_TYPE_UPLOADINVOICE,
    fileTypes: typesOf(settings.shipmentCreationInvoiceType || DOCUMENT_TYPES),
    fileMaxSize: megabytesOf(settings.shipmentCreationInvoiceMaxSize) || 6.27,
  }) as const;

/** The rules of each kind, from the settings of the user's country. */
export const UPLOAD_RULES: Record<UploadKind, (settings: GeneralSettings) => UploadRules> = {
  [Uploads.FILE_UPLOAD_TYPE_UI]: (settings) => ({
    ...documents(settings),
    photoName: 'Customs-invoice',
    maxCount: Number(settings.shipmentCreationInvoiceUploadMax) || 0,
  }),
  [Uploads.FILE_UPLOAD_TYPE_UAI]: (settings) => ({
    ...documents(settings),
    photoName: 'Additional-paperwork',
    maxCount: Number(settings.shipmentCreationAddInvoiceUploadMax) || 0,
  }),
  [Uploads.FILE_UPLOAD_TYPE_CL]: (settings) => ({
    type: Uploads.SHIPMENTCREATE_TYPE_COMPANYINFO,
    fileTypes: typesOf(settings.shipmentCreationCompanyLogoType || PICTURE_TYPES),
    fileMaxSize: megabytesOf(settings.shipmentCreationCompanyLogoMaxSize) || 1,
    photoName: 'Company-logo',
    box: boxOf(settings.shipmentCreationCompanyLogoDimensions),
  }),
  [Uploads.FILE_UPLOAD_TYPE_DS]: (settings) => ({
    type: Uploads.SHIPMENTCREATE_TYPE_DIGITALSIGNATURE,
    fileTypes: typesOf(settings.shipmentCreationDigitalSignatureType || PICTURE_TYPES),
    fileMaxSize: megabytesOf(settings.shipmentCreationDigitalSignatureMaxSize) || 1,
    photoName: 'Signature',
    box: boxOf(settings.shipmentCreationDigitalSignatureDimensions),
  }),
};

/** "JPG, PNG or PDF" */
export function fileTypeText(types: readonly string[], or: string): string {
  return types.length > 1 ? `${types.slice(0, -1).join(', ')} ${or.toLowerCase()} ${types.at(-1)}` : types.join();
}

function typesOf(setting: string): string[] {
  return setting.toUpperCase().split('^');
}

function megabytesOf(kilobytes?: string): number {
  return Number(decimalText((Number(kilobytes) || 0) / 1000, 2));
}

/** From "width^135|height^105". */
function boxOf(setting = ''): PictureSize {
  const [width, height] = setting.split('|').map((pair) => parseInt(pair.split('^')[1], 10));
  return width > 0 && height > 0 ? { width, height } : DEFAULT_BOX;
}

/** Where a file is taken from. */
export const SHIPMENTCREATE_INV_UPLOADTYPE_PHOTO = 'photo'; // the camera
export const SHIPMENTCREATE_INV_UPLOADTYPE_LIBRARY = 'library';
export const SHIPMENTCREATE_INV_UPLOADTYPE_ICLOUD = 'iCloud'; // any file

/** What a file is for. */
export const SHIPMENTCREATE_TYPE_UPLOADINVOICE = 'SHIPMENTCREATE_TYPE_UPLOADINVOICE';
export const SHIPMENTCREATE_TYPE_ADDUPLOADINVOICE = 'SHIPMENTCREATE_TYPE_ADDUPLOADINVOICE'; // a further customs document
export const SHIPMENTCREATE_TYPE_COMPANYINFO = 'SHIPMENTCREATE_TYPE_COMPANYINFO'; // the company's logo
export const SHIPMENTCREATE_TYPE_DIGITALSIGNATURE = 'SHIPMENTCREATE_TYPE_DIGITALSIGNATURE';

/** The same as it is stored and sent. */
export const FILE_UPLOAD_TYPE_UI = 'INV';
export const FILE_UPLOAD_TYPE_UAI = 'CUS';
export const FILE_UPLOAD_TYPE_CL = 'logo';
export const FILE_UPLOAD_TYPE_DS = 'signature';

/** Settings for the size of a picture, like "width^135|height^105", and their entries. */
export const SHIPMENTCREATE_COMPANYLOGO = 'SHIPMENTCREATE_COMPANYLOGO';
export const SHIPMENTCREATE_DIGITALSIGNATURE = 'SHIPMENTCREATE_DIGITALSIGNATURE';
export const SHIPMENTCREATE_WIDTH = 'width';
export const SHIPMENTCREATE_HEIGHT = 'height';

/** Where a file is taken from. */
export const SHIPMENTCREATE_INV_UPLOADTYPE_PHOTO = 'photo'; // the camera
export const SHIPMENTCREATE_INV_UPLOADTYPE_LIBRARY = 'library';

/** What a file is for. */
export const SHIPMENTCREATE_TYPE_UPLOADINVOICE = 'SHIPMENTCREATE_TYPE_UPLOADINVOICE';
export const SHIPMENTCREATE_TYPE_COMPANYINFO = 'SHIPMENTCREATE_TYPE_COMPANYINFO'; // the company's logo
export const SHIPMENTCREATE_TYPE_DIGITALSIGNATURE = 'SHIPMENTCREATE_TYPE_DIGITALSIGNATURE';

/** The same as it is stored and sent. */
export const FILE_UPLOAD_TYPE_UI = 'INV';
export const FILE_UPLOAD_TYPE_UAI = 'CUS';
export const FILE_UPLOAD_TYPE_CL = 'logo';
export const FILE_UPLOAD_TYPE_DS = 'signature';

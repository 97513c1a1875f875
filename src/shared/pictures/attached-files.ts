import { AttachmentFile, ShipmentAttachment } from '@app/core/records/attachment';
import { UserSetting } from '@app/core/records/user-setting';
import { FILE_UPLOAD_TYPE_CL, FILE_UPLOAD_TYPE_DS } from '@app/core/constants/uploads';

/** A file that the backend doesn't know yet. */
export function newAttachment<T extends ShipmentAttachment>(fileDetails: T): AttachmentFile<T> {
  return { attachmentId: '', fileDetails };
}

/** The address at which an `img` shows the picture. */
export function previewOf({ mimeType, attachment }: ShipmentAttachment): string {
  return `data:${mimeType};base64,${attachment}`;
}

/** The signature in the user's settings, as a list of one or none. */
export function savedSignature({ signatureFileName, signature, signatureMimeType }: UserSetting): AttachmentFile[] {
  return savedPicture(FILE_UPLOAD_TYPE_DS, signatureFileName, signature, signatureMimeType);
}

export function savedLogo({ logoFileName, logo, logoMimeType }: UserSetting): AttachmentFile[] {
  return savedPicture(FILE_UPLOAD_TYPE_CL, logoFileName, logo, logoMimeType);
}

function savedPicture(documentType: string, fileName?: string, attachment?: string, mimeType?: string): AttachmentFile[] {
  return fileName && attachment && mimeType ? [newAttachment({ fileName, attachment, mimeType, documentType })] : [];
}

/** One file of a shipment. */
export interface ShipmentAttachment {
  fileName: string;
  mimeType: string;
  /** The content in Base64. */
  attachment: string;
  documentType?: string;
  documentId?: string;
}

/** The user's signature or company logo. */
export interface SignatureAttachment extends ShipmentAttachment {
  /** The signer's name and title. */
  name?: string;
  title?: string;
}

/** A stored file with its key. */
export interface AttachmentFile<T extends ShipmentAttachment = ShipmentAttachment> {
  attachmentId?: string;
  fileDetails: T;
}

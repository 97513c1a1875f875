/*
 * Translates between the flat texts of the user's settings and the lists and names that the form
 * edits. picturesOf goes towards the form, and changesBetween goes back by flattening both
 * versions and keeping what differs.
 */
import { AttachmentFile } from '@app/core/records/attachment';
import { UserSetting } from '@app/core/records/user-setting';
import { savedLogo, savedSignature } from '@app/shared/pictures/attached-files';

/** What paperless invoices carry. Each list holds one picture or none. */
export interface InvoicePictures {
  uploadedDigitalSignature: AttachmentFile[];
  signerName: string;
  signerTitle: string;
  uploadedCompanyLogo: AttachmentFile[];
}

export function picturesOf(settings: UserSetting): InvoicePictures {
  const uploadedDigitalSignature = savedSignature(settings);
  // Without a signature, a stored name or title is passed over, so the signer is empty too.
  const signer = uploadedDigitalSignature.length ? settings : {};
  return {
    uploadedDigitalSignature,
    signerName: signer.signatureName ?? '',
    signerTitle: signer.signatureTitle ?? '',
    uploadedCompanyLogo: savedLogo(settings),
  };
}

/** Only the settings that differ, so that a save leaves alone what was changed elsewhere meanwhile. A removed picture has empty texts. */
export function changesBetween(stored: InvoicePictures, edited: InvoicePictures): UserSetting {
  // Both sides have the same eight names, so the comparison misses none. Removing a picture turns
  // its filled texts into '', which differ from before and are therefore sent.
  const before = settingsOf(stored);
  return Object.fromEntries(Object.entries(settingsOf(edited)).filter(([name, value]) => value !== before[name]));
}

function settingsOf({ uploadedDigitalSignature, signerName, signerTitle, uploadedCompanyLogo }: InvoicePictures): Record<string, string> {
  // An empty list gives undefined here, which becomes '' in each text below.
  const signature = uploadedDigitalSignature.at(0)?.fileDetails;
  const logo = uploadedCompanyLogo.at(0)?.fileDetails;
  return {
    signature: signature?.attachment ?? '',
    signatureMimeType: signature?.mimeType ?? '',
    signatureFileName: signature?.fileName ?? '',
    signatureName: signerName,
    signatureTitle: signerTitle,
    logo: logo?.attachment ?? '',
    logoMimeType: logo?.mimeType ?? '',
    logoFileName: logo?.fileName ?? '',
  } satisfies UserSetting;
}

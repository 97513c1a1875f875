import { inject, Injectable } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { SHIPMENTCREATE_INV_UPLOADTYPE_LIBRARY, SHIPMENTCREATE_INV_UPLOADTYPE_PHOTO } from '@app/core/constants/uploads';
import { Globals } from '@app/core/globals/globals';
import { AttachmentFile } from '@app/core/records/attachment';
import { CreateShipmentMode } from '@app/core/records/shipment-types';
import { separatorConverter } from '@app/core/utils/string-util';
import { toBase64 } from '@app/platform/media/base64';
import { Camera } from '@app/platform/media/camera';
import { FileChooser } from '@app/platform/media/file-chooser';
import { Pictures } from '@app/platform/media/pictures';
import { safeFileName } from '@app/platform/media/safe-file-name';
import { CrashLog } from '@app/telemetry/crash-log';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { Overlays } from '@app/ui/navigation/overlays';
import { CameraPermission } from '../permissions/camera-permission';
import { newAttachment } from './attached-files';
import { fileTypeText, UPLOAD_RULES, UploadKind, UploadRules } from './upload-rules';

/** Why a file wasn't taken, with the label that says so. The labels take the values of `FileIntake.limits`. */
export const REFUSALS = {
  type: 'walkflow_type_img',
  size: 'walkflow_maxSize_img',
  count: 'upload_noRoom',
  empty: 'upload_empty',
  noPicture: 'upload_noPicture',
  common: 'common_serverError',
} as const;

export type Refusal = keyof typeof REFUSALS;

/** The new file, or why there is none; nothing when the user left without one. */
export type Intake = AttachmentFile | Refusal | undefined;

const MEGABYTE = 1024 * 1024;
/** What every web view can decode, so that a file that only claims to be such a picture is found out. */
const DECODABLE = ['JPG', 'JPE', 'JPEG', 'GIF', 'PNG'];

/** Takes a document or picture from the camera or the device's files, checks it, and makes it an attachment. */
@Injectable({ providedIn: 'root' })
export class FileIntake {
  private readonly alerts = inject(AlertUtil);
  private readonly camera = inject(Camera);
  private readonly chooser = inject(FileChooser);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly permission = inject(CameraPermission);
  private readonly pictures = inject(Pictures);
  private readonly translate = inject(TranslateService);

  rules(kind: UploadKind): UploadRules {
    return UPLOAD_RULES[kind](this.globals.generalSettings());
  }

  /** The limits as the user reads them. */
  limits(kind: UploadKind): { fileMaxSize: string; fileSupportedType: string } {
    const { fileMaxSize, fileTypes } = this.rules(kind);
    const size = separatorConverter(String(fileMaxSize), this.globals.decimalSeparator() === 'comma');
    return { fileMaxSize: size, fileSupportedType: fileTypeText(fileTypes, this.translate.instant('common_or')) };
  }

  /** Asks for the source and takes one file. A document gets a name that none of those `attached` has. */
  async take(kind: UploadKind, attached: readonly AttachmentFile[], createShipmentMode?: CreateShipmentMode): Promise<Intake> {
    const rules = this.rules(kind);
    if (attached.length >= (rules.maxCount ?? Infinity)) return 'count';
    const inputs = { type: rules.type, createShipmentMode, ...this.limits(kind) };
    const source = await this.overlays.popover('shipment-creation-invoice-popover', inputs);
    const names = rules.box ? [] : attached.map(({ fileDetails }) => fileDetails.fileName);
    try {
      if (source?.type === SHIPMENTCREATE_INV_UPLOADTYPE_PHOTO) return await this.fromCamera(kind, names);
      return source?.type === SHIPMENTCREATE_INV_UPLOADTYPE_LIBRARY ? await this.fromFiles(kind, names) : undefined;
    } catch (error) {
      this.crashLog.logError('Upload', 'FileIntake:take()', error);
      return 'common';
    }
  }

  private async fromCamera(kind: UploadKind, taken: string[]): Promise<Intake> {
    const permission = await this.permission.checkCameraAccessPermission();
    if (permission !== 'granted') return permission === 'cancelled' ? 'common' : undefined;
    const photo = await this.camera.takePicture();
    const { photoName, box } = this.rules(kind);
    const name = box ? `${photoName}.png` : firstFree(taken, taken.length + 1, (number) => `${photoName}-${number}.png`);
    return photo && this.alerts.while(() => this.read(kind, photo, name));
  }

  private async fromFiles(kind: UploadKind, taken: string[]): Promise<Intake> {
    const file = await this.chooser.choose();
    if (!file) return undefined;
    const own = withAllowedExtension(safeFileName(file.name), this.rules(kind).fileTypes);
    const name = firstFree(taken, 1, (number) => (number === 1 ? own : own.replace(/(\.[^.]*)?$/, `-${number}$&`)));
    return this.alerts.while(() => this.read(kind, file, name));
  }

  private async read(documentType: UploadKind, file: Blob, fileName: string): Promise<Intake> {
    const { fileTypes, fileMaxSize, box } = this.rules(documentType);
    const extension = /\.([^.]+)$/.exec(fileName)?.[1].toUpperCase() ?? '';
    if (!fileTypes.includes(extension)) return 'type';
    if (!file.size) return 'empty';

    let content = file;
    if (box || DECODABLE.includes(extension)) {
      const size = await this.pictures.measure(file).catch(() => undefined);
      if (!size) return 'noPicture';
      if (box && (size.width > box.width || size.height > box.height)) content = await this.pictures.resize(file, box);
    }
    if (content.size / MEGABYTE > fileMaxSize) return 'size';
    return newAttachment({ fileName, attachment: await toBase64(content), mimeType: content.type, documentType });
  }
}

/** Some phones end a photo's name in ".jpeg", which is the same kind of file as the ".jpg" that a country may ask for. */
function withAllowedExtension(name: string, allowed: readonly string[]): string {
  return allowed.includes('JPG') && !allowed.includes('JPEG') ? name.replace(/\.jpeg$/i, '.jpg') : name;
}

function firstFree(taken: readonly string[], from: number, nameOf: (number: number) => string): string {
  let number = from;
  while (taken.some((name) => name.toLowerCase() === nameOf(number).toLowerCase())) number++;
  return nameOf(number);
}

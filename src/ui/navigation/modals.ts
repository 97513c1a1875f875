import { Injectable } from '@angular/core';
import { ModalController } from '@ionic/angular/modal-controller';

/** Ionic's own must be named among the app's providers, which would put it into the first script. */
@Injectable({ providedIn: 'root' })
export class Modals extends ModalController {}

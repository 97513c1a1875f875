/*
 * Feeds a showcase of interface parts with fixed sample lists and with signals for what is chosen,
 * typed or switched. The page's address may name the screen to begin with; after that, a signal
 * holds which one is shown. The methods play through a question, toasts and waiting, with timers
 * in place of real work, so no address is deleted or saved. All state lives in the page object and
 * starts afresh with a new one.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, inject, signal } from '@angular/core';
import { ActivatedRoute } from '@angular/router';
import { IonContent, IonDatetime, IonModal, IonTabBar, IonTabButton } from '@ionic/angular';
import { AlertUtil } from '../alert/alert.service';
import { ButtonBarComponent } from '../parts/button-bar.component';
import { ButtonComponent } from '../parts/button.component';
import { CardComponent } from '../parts/card.component';
import { CheckRowComponent } from '../parts/check-row.component';
import { CheckpointComponent } from '../parts/checkpoint.component';
import { ChipComponent } from '../parts/chip.component';
import { ChooserComponent } from '../parts/chooser.component';
import { CodeFieldComponent } from '../parts/code-field.component';
import { CountComponent } from '../parts/count.component';
import { DrawerFrameComponent } from '../parts/drawer-frame.component';
import { EmptyStateComponent } from '../parts/empty-state.component';
import { FieldComponent } from '../parts/field.component';
import { FlagComponent } from '../parts/flag.component';
import { IconButtonComponent } from '../parts/icon-button.component';
import { IconComponent } from '../parts/icon.component';
import { IconName, ICONS } from '../parts/icons';
import { InputComponent } from '../parts/input.component';
import { LoadingComponent } from '../parts/loading.component';
import { NoticeComponent } from '../parts/notice.component';
import { PageHeaderComponent } from '../parts/page-header.component';
import { PasswordRulesComponent } from '../parts/password-rules.component';
import { PopoverFrameComponent } from '../parts/popover-frame.component';
import { RadioGroupComponent } from '../parts/radio-group.component';
import { RadioRowComponent } from '../parts/radio-row.component';
import { RowComponent } from '../parts/row.component';
import { SearchComponent } from '../parts/search.component';
import { SegmentComponent } from '../parts/segment.component';
import { SkeletonComponent } from '../parts/skeleton.component';
import { StepperComponent } from '../parts/stepper.component';
import { SwitchRowComponent } from '../parts/switch-row.component';
import { TileComponent } from '../parts/tile.component';
import { FormSampleComponent } from './form-sample.component';

/** Every part in its states, and whole screens made of them; for those who build screens, not for those who ship parcels. */
@Component({
  selector: 'app-gallery',
  imports: [
    ButtonBarComponent,
    ButtonComponent,
    CardComponent,
    CheckRowComponent,
    CheckpointComponent,
    ChipComponent,
    ChooserComponent,
    CodeFieldComponent,
    CountComponent,
    DrawerFrameComponent,
    EmptyStateComponent,
    FieldComponent,
    FlagComponent,
    FormSampleComponent,
    IconButtonComponent,
    IconComponent,
    InputComponent,
    IonContent,
    IonDatetime,
    IonModal,
    IonTabBar,
    IonTabButton,
    LoadingComponent,
    NgTemplateOutlet,
    NoticeComponent,
    PageHeaderComponent,
    PasswordRulesComponent,
    PopoverFrameComponent,
    RadioGroupComponent,
    RadioRowComponent,
    RowComponent,
    SearchComponent,
    SegmentComponent,
    SkeletonComponent,
    StepperComponent,
    SwitchRowComponent,
    TileComponent,
  ],
  templateUrl: './gallery.page.html',
})
export class GalleryPage {
  private readonly alerts = inject(AlertUtil);

  /**
   * Read once from the snapshot, so a later change of the query alone doesn't change the signal.
   * `?screen=quote` gives "quote"; without the parameter it is "parts", which isn't among
   * `screens`. The name isn't checked against that list.
   */
  readonly shown = signal(inject(ActivatedRoute).snapshot.queryParamMap.get('screen') ?? 'parts');
  readonly screens = ['home', 'tracking', 'list', 'quote', 'options', 'form'];
  /**
   * Taken from the icon table itself, so an icon added there is listed here too. The cast is
   * needed because `Object.keys` gives plain strings.
   */
  readonly icons = Object.keys(ICONS) as IconName[];

  readonly steps = ['Picked up', 'In transit', 'Out for delivery', 'Delivered'];
  readonly kinds = [
    { value: 'documents', label: 'Documents' },
    { value: 'packages', label: 'Packages' },
  ];
  /**
   * `count` is left out where there is nothing to count, so whoever reads it must expect
   * undefined. The 120 gives a sample with three digits.
   */
  readonly notices = [
    { value: 'shipments', label: 'Shipments', count: 3 },
    { value: 'news', label: 'Announcements' },
    { value: 'offers', label: 'Offers', count: 120 },
    { value: 'billing', label: 'Invora' },
  ];
  readonly currencies = [
    { code: 'EUR', name: 'Euro' },
    { code: 'GBP', name: 'Pound sterling' },
    { code: 'SEK', name: 'Swedish krona' },
    { code: 'USD', name: 'US dollar' },
  ];

  /**
   * This and the next two signals start with a value or code from the lists above. If an entry is
   * renamed there, its start value here must follow, since nothing ties the two together for the
   * compiler.
   */
  readonly kind = signal('documents');
  readonly notice = signal('shipments');
  /**
   * Undefined stands for no choice, which the other two choices don't allow for.
   */
  readonly currency = signal<string | undefined>('EUR');
  readonly text = signal('');
  /**
   * A text rather than a number, like the value below, so a calculation would have to convert it
   * first.
   */
  readonly weight = signal('2.5');
  readonly value = signal('0');
  readonly agreed = signal(true);
  readonly reminders = signal(true);
  readonly busy = signal(false);
  readonly asked = signal(false);

  /**
   * Drops everything but the digits 0 to 9, the decimal point and the minus sign included: "12-34
   * a" gives "1234", and "2.5" gives "25".
   */
  readonly digits = (text: string) => text.replace(/\D/g, '');

  /**
   * The toast waits for the answer and comes only after a yes. After a no, the method ends without
   * a word.
   */
  async ask(): Promise<void> {
    const sure = await this.alerts.confirm('Delete this address?', 'Shipments that use it keep their copy.', 'Keep', 'Delete');
    if (sure) await this.alerts.showAlertToast('Address deleted.', 3000);
  }

  tell(): Promise<void> {
    return this.alerts.showAlertToast('Address saved.', 3000);
  }

  /**
   * Hands over a function, not a running promise, so the two seconds are counted from when that
   * function is called. The returned promise lets the caller wait for the end.
   */
  wait(): Promise<void> {
    return this.alerts.while(() => new Promise((resolve) => setTimeout(resolve, 2000)), 'Asking for prices');
  }

  /**
   * Returns at once, while `busy` stays true for two seconds until the timer clears it. Unlike
   * `wait`, it gives the caller nothing to await; `busy` is the only sign that it has ended.
   */
  send(): void {
    this.busy.set(true);
    setTimeout(() => this.busy.set(false), 2000);
  }
}

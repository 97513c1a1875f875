import { computed, inject, Injectable, SecurityContext, signal } from '@angular/core';
import { DomSanitizer } from '@angular/platform-browser';
import type { LoadingController } from '@ionic/angular/loading-controller';
import { InterpolationParameters, TranslateService } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as AppConstants from '@app/core/constants/app-constants';
import { Failure } from '@app/core/failure';
import { escapeMarkup } from '@app/core/utils/escape-markup';
import { injectSoon } from '../inject-soon';
import { Navigator } from '../navigation/navigator';
import { CrashLog } from '@app/telemetry/crash-log';

/** A label key, alone or with what its placeholders stand for; any other text is shown as it is. */
export type Label = string | [key: string, values: InterpolationParameters];

/** Markup that the caller has put together and vouches for: whatever it holds from outside is escaped. */
export interface OwnMarkup {
  markup: string;
}

export interface Question<Button extends string = string> {
  header: Label;
  subHeader?: Label;
  /** Only a label's own text may hold simple markup, never its values. */
  message?: Label | OwnMarkup;
  /** Label keys; the last one is the button that goes on. */
  buttons: readonly Button[];
}

const OK = 'common_labelOk';
const TOAST_DURATION = 7000;
/** Whoever waits for longer wonders whether anything still happens. */
const SLOW = 8000;

/** Everything that is told or asked above the page, in one look: alerts, confirmations, toasts and the loading indicator. */
@Injectable({ providedIn: 'root' })
export class AlertUtil {
  private readonly alerts = injectSoon(() => import('@ionic/angular/alert-controller').then((m) => m.AlertController), {
    alsoAfterTerms: true,
  });
  private readonly toasts = injectSoon(() => import('@ionic/angular/toast-controller').then((m) => m.ToastController), {
    alsoAfterTerms: true,
  });
  private readonly loadings = injectSoon(() => import('@ionic/angular/loading-controller').then((m) => m.LoadingController), {
    alsoAfterTerms: true,
  });
  private readonly translate = inject(TranslateService);
  private readonly sanitizer = inject(DomSanitizer);
  private readonly navigator = inject(Navigator);
  private readonly crashLog = inject(CrashLog);

  /** To the questions that are open, by their text. */
  private readonly answers = new Map<string, Promise<string | undefined>>();
  private readonly openAlerts = signal<HTMLIonAlertElement[]>([]);
  private readonly works = signal(0);
  private loading?: Promise<HTMLIonLoadingElement>;
  private toast?: HTMLIonToastElement;
  private notice?: HTMLIonToastElement;
  private noticeText?: string;
  private readonly placing = new Attempt();

  readonly alertShown = computed(() => this.openAlerts().length > 0);
  readonly loadingShown = computed(() => this.works() > 0);

  constructor() {
    document.addEventListener('ionViewDidEnter', () => void this.placeNotice(), { capture: true });
  }

  /** Tells something; ends when the user has closed it. */
  async showAlert(header: Label, message?: Question['message'], button = OK): Promise<void> {
    await this.showAlertWithCustomButtons({ header, message, buttons: [button] });
  }

  /** Tells of a failure that is also written to the crash log. */
  showAlertWithLog(header: Label, message: Label, module: string, place: string, error: unknown): Promise<void> {
    this.crashLog.logError(module, place, error);
    return this.showAlert(header, message);
  }

  /** The same in the words of the backend, where it gives a reason. */
  showSystemError(module: string, place: string, error: unknown): Promise<void> {
    const reply = error instanceof Failure ? (error.detail as { statusDesc?: string } | null | undefined) : undefined;
    return this.showAlertWithLog('common_titleError', reply?.statusDesc || 'common_serverError', module, place, error);
  }

  /** Asks; gives the pressed button, or nothing when the app closed the question itself. Who asks the same meanwhile gets the same answer. */
  showAlertWithCustomButtons<Button extends string>(question: Question<Button>): Promise<Button | undefined> {
    const text = JSON.stringify(question);
    const answer = this.answers.get(text) ?? this.ask(question).finally(() => this.answers.delete(text));
    this.answers.set(text, answer);
    return answer as Promise<Button | undefined>;
  }

  /** Asks a yes-or-no question; true for yes. */
  async confirm(header: Label, message?: Label, no = 'comm_pref_alert_no', yes = 'comm_pref_alert_yes'): Promise<boolean> {
    return (await this.showAlertWithCustomButtons({ header, message, buttons: [no, yes] })) === yes;
  }

  /** Asks whether to go although something would be lost; true for leaving. */
  confirmLeaving(header: Label, message?: Label): Promise<boolean> {
    return this.confirm(header, message, 'invora_inappbrowser_labelCancel', 'invora_inappbrowser_labelOk');
  }

  /** Tells that a captcha can't be used; who wanted to track with it is led back. */
  async showAlertCaptcha(type: string): Promise<void> {
    await this.showAlert('rates_infoUnavailableTitle', 'common_serverError');
    if (type === AppConstants.CAPTCHA_TYPE_TRACKING) await this.navigator.back();
  }

  /** Closes the question on top; whoever asked it gets no answer. */
  async closeAlert(): Promise<void> {
    await this.openAlerts().at(-1)?.dismiss();
  }

  /** A line at the foot of the screen that goes by itself; a later one takes its place. What it tells of is done, so it never fails. */
  async showAlertToast(text: Label, duration = TOAST_DURATION): Promise<void> {
    const message = escapeMarkup(this.text(text));
    try {
      const toasts = await this.toasts();
      const toast = await toasts.create({ message, duration, positionAnchor: footOfScreen(), swipeGesture: 'vertical' });
      void this.toast?.dismiss();
      this.toast = toast;
      await toast.present();
    } catch (error) {
      console.error(`"${message}" was not shown`, error);
    }
  }

  /** A line for as long as it is true, until it is set to nothing: it belongs to the pages, and whatever else is shown covers it. */
  setNotice(text?: Label): Promise<void> {
    this.noticeText = text && escapeMarkup(this.text(text));
    return this.placeNotice();
  }

  /** Keeps the screen from being used while something is under way, and frees it however that ends. */
  async while<T>(work: () => Promise<T>, message?: Label): Promise<T> {
    this.works.update((count) => count + 1);
    void this.showLoading(message);
    try {
      return await work();
    } finally {
      this.works.update((count) => count - 1);
      if (!this.works()) await this.hideLoading();
    }
  }

  private async ask({ header, subHeader, message, buttons }: Question): Promise<string | undefined> {
    const alerts = await this.alerts();
    const alert = await alerts.create({
      header: this.text(header),
      subHeader: subHeader && this.text(subHeader),
      message: message && (this.sanitizer.sanitize(SecurityContext.HTML, this.markup(message)) ?? ''),
      buttons: buttons.map((button) => ({ text: this.text(button), role: button })),
      backdropDismiss: false,
    });
    this.openAlerts.update((open) => [...open, alert]);
    try {
      // Both at once: a quick tap can close it before `present` has ended.
      const [{ role }] = await Promise.all([alert.onDidDismiss(), alert.present()]);
      return buttons.find((button) => button === role);
    } finally {
      this.openAlerts.update((open) => open.filter((other) => other !== alert));
    }
  }

  /** A notice goes along from page to page, so that it covers no buttons or tabs. One that was swiped away stays away. */
  private placeNotice(): Promise<void> {
    return this.placing.run(async () => {
      while (this.notice?.message !== this.noticeText || (this.notice?.isConnected && this.notice.positionAnchor !== footOfPage())) {
        const former = this.notice;
        if (former && this.noticeText) former.animated = false;
        await former?.dismiss();
        this.notice = this.noticeText ? await this.createNotice(this.noticeText, !former) : undefined;
        await this.notice?.present();
      }
    });
  }

  private async createNotice(message: string, animated: boolean): Promise<HTMLIonToastElement> {
    const toasts = await this.toasts();
    return toasts.create({ message, animated, positionAnchor: footOfPage(), cssClass: 'notice', swipeGesture: 'vertical' });
  }

  /** Its code may come late or never. The work doesn't wait for that, and shows none when it is done before. */
  private async showLoading(message?: Label): Promise<void> {
    const loadings = await this.loadings().catch(() => undefined);
    if (loadings && this.works()) this.loading ??= this.presentLoading(loadings, message);
  }

  private async presentLoading(loadings: LoadingController, message?: Label): Promise<HTMLIonLoadingElement> {
    const loading = await loadings.create({
      message: message && escapeMarkup(this.text(message)),
      spinner: 'crescent',
      animated: false,
      htmlAttributes: { 'aria-label': this.text(message ?? 'ui_loading') },
    });
    if (!message) setTimeout(() => (loading.message = this.text('splash_slow')), SLOW);
    await loading.present();
    return loading;
  }

  private async hideLoading(): Promise<void> {
    const loading = this.loading;
    this.loading = undefined;
    await loading?.then((element) => element.dismiss()).catch((error: unknown) => console.error('The indicator did not go', error));
  }

  private text(label: Label): string {
    const [key, values] = typeof label === 'string' ? [label] : label;
    return this.translate.instant(key, values);
  }

  private markup(message: Label | OwnMarkup): string {
    if (typeof message === 'object' && 'markup' in message) return message.markup;
    const [key, values = {}] = typeof message === 'string' ? [message] : message;
    if (!this.translate.hasTranslationKey(key)) return escapeMarkup(key);
    const escaped = Object.entries<unknown>(values).map(([name, value]) => [name, escapeMarkup(String(value))] as const);
    return this.translate.instant(key, Object.fromEntries(escaped));
  }
}

/** What a toast must not cover: the buttons or tabs at the foot of the screen on top. */
function footOfScreen(place: ParentNode = document): HTMLElement | undefined {
  return [...place.querySelectorAll<HTMLElement>('app-button-bar, ion-tab-bar')].findLast((foot) => foot.offsetParent);
}

/** The same of the page below all drawers. */
function footOfPage(): HTMLElement | undefined {
  return footOfScreen(document.querySelector('ion-router-outlet') ?? undefined);
}

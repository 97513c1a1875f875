/*
 * Shows a card for each contact of the user's country that the settings don't hide from the page
 * the user came from. The contacts come from a lookup in local storage, which is repeated when a
 * sync has brought new ones. What the sending page hands over is taken in on every entry and then
 * shapes three things: the hidden categories, the phone numbers shown, and the module named in
 * analytics. Calls and mails are tracked first and then passed to the system's apps.
 */
import { Component, computed, inject, signal } from '@angular/core';
import { IonContent, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import * as Modules from '@app/core/constants/analytics';
import { ACTION_SELECT_SUPPORT_TYPE } from '@app/core/constants/analytics-actions';
import { CTX_DATA_MODULE, CTX_DATA_SUB_MODULE, CTX_SUPPORT_TYPE, CTX_SUPPORT_TYPE_OPTION } from '@app/core/constants/analytics-context';
import { EVENT_SYNCH_COMPLETE } from '@app/core/constants/channels';
import { FEATURE_CODE_CONTACTUS } from '@app/core/constants/features';
import * as Pages from '@app/core/constants/page-markers';
import { CONTACTUS } from '@app/core/constants/sync-module-names';
import { Globals } from '@app/core/globals/globals';
import { injectListen } from '@app/core/listen';
import { SystemBrowser } from '@app/platform/browser/system-browser';
import { ContactUsDao } from '@app/storage/dao/contact-us.dao';
import { Analytics } from '@app/telemetry/analytics';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { LookUps } from '@app/ui/forms/look-ups';
import { Navigator } from '@app/ui/navigation/navigator';
import { Inputs } from '@app/ui/navigation/screens';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { PendingComponent } from '@app/ui/parts/pending.component';
import { ContactCardComponent } from './contact-card.component';
import { isHidden, showsPhones } from './contact-rules';

/** By the page that sends the user here to book by phone. */
const ANALYTICS_MODULES = {
  [Pages.PAGE_SCHEDULEPICKUPCOMPLETED]: Modules.ADOBE_MODULE_SCHEDULE_PICKUP,
  [Pages.PAGE_SCHEDULEPICKUPACCOUNT]: undefined,
  [Pages.PAGE_RATESANDTRANSIT]: Pages.PAGE_RATESANDTRANSIT,
  [Pages.PAGE_FROMME]: Modules.ADOBE_MODULE_FROM_ME,
};

/** How to reach the carrier in the user's country: for help, or to book by phone. */
@Component({
  selector: 'app-contactus',
  imports: [ContactCardComponent, EmptyStateComponent, IonContent, PageHeaderComponent, PendingComponent, TranslatePipe],
  providers: [LookUps],
  templateUrl: './contactus.page.html',
})
export class ContactusPage implements ViewWillEnter {
  private readonly alerts = inject(AlertUtil);
  private readonly analytics = inject(Analytics);
  private readonly dao = inject(ContactUsDao);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly systemBrowser = inject(SystemBrowser);
  private readonly calling = new Attempt();

  /**
   * Empty until the page is entered, and replaced as a whole on each entry.
   */
  protected readonly parameters = signal<NonNullable<Inputs<'contactus'>>>({});
  /**
   * The country is the lookup's parameter, and the loader works with the value it is given instead
   * of reading the country again.
   */
  protected readonly contactUs = inject(LookUps).add({
    params: () => this.globals.countryCd(),
    loader: ({ params }) => this.dao.getContactUsDetails(params),
  });

  /**
   * Stays undefined as long as the lookup has no value, which differs from an empty list: that one
   * means that there are no contacts, or that each is hidden.
   */
  protected readonly cards = computed(() => {
    // Who comes without a sending page is treated as coming from the contact page itself, so an
    // entry of the setting can address this case too.
    const { page = FEATURE_CODE_CONTACTUS, phoneNumberFromMenuDisplay } = this.parameters();
    return this.contactUs
      .value()
      ?.filter(({ category }) => !isHidden(category, page, this.globals.generalSettings().contactusDisplay))
      .map((contact) => ({ contact, phoneDisplay: showsPhones(contact.category, phoneNumberFromMenuDisplay) }));
  });

  constructor() {
    // A sync reports the modules it has covered; without this check every sync would read the
    // contacts again.
    injectListen()(EVENT_SYNCH_COMPLETE, (modules) => modules.includes(CONTACTUS) && this.contactUs.reload());
  }

  /**
   * Ionic can keep a page alive and show it again without constructing it anew, so the parameters
   * are fetched here. An entry without any resets them to an empty object, or those of the last
   * visit would still apply. They are set before the tracking because place() reads them.
   */
  ionViewWillEnter(): void {
    this.parameters.set(this.navigator.handOver('contactus') ?? {});
    this.analytics.trackState(Modules.ADOBE_SUBMODULE_CONTACTUS, this.place());
  }

  protected callTo(phoneNumber: string): Promise<void> {
    return this.calling.run(async () => {
      // Tracked before the question, so a call that the user then declines counts as a choice as
      // well.
      this.trackChoice(CTX_SUPPORT_TYPE_OPTION.PHONE);
      if (!(await this.alerts.confirm('contactus_callAlert', phoneNumber, 'common_labelCancel', 'contactus_call'))) return;
      // A failure to open the dialler is logged and ends here, so the attempt doesn't end in a
      // rejection.
      await this.systemBrowser.call(phoneNumber).catch((error: unknown) => console.error('ContactusPage: no dialler opened', error));
    });
  }

  /**
   * Unlike a call, this starts without a question.
   */
  protected async mailTo(address: string): Promise<void> {
    this.trackChoice(CTX_SUPPORT_TYPE_OPTION.EMAIL);
    await this.systemBrowser.open(`mailto:${address}`).catch((error: unknown) => console.error('ContactusPage: no mail app opened', error));
  }

  private trackChoice(type: string): void {
    this.analytics.trackAction(ACTION_SELECT_SUPPORT_TYPE, { ...this.place(), [CTX_SUPPORT_TYPE]: type });
  }

  private place() {
    const { page } = this.parameters();
    // The fallback to support depends on the page, not on the module found: the pickup account
    // page is known but has no module, and so reports undefined.
    const module = page ? ANALYTICS_MODULES[page] : Modules.ADOBE_MODULE_SUPPORT;
    return { [CTX_DATA_MODULE]: module, [CTX_DATA_SUB_MODULE]: Modules.ADOBE_SUBMODULE_CONTACTUS };
  }
}

/*
 * Backs the settings page: it works out which rows the country offers, shows the user's name and
 * contacts, and opens the pages that edit them. An edit hands over a callback that notes a message
 * key here, and the message shows once this page has come to the front again. A change of language
 * comes back from a drawer instead and is passed on as an event. The offered rows and the
 * languages are each loaded once, while the user's details are computed from the globals.
 */
import { Component, computed, inject, resource, viewChild } from '@angular/core';
import { IonContent, ViewDidEnter } from '@ionic/angular';
import { TranslatePipe, TranslateService } from '@ngx-translate/core';
import { ADOBE_SUBMODULE_NEW_SETTINGS } from '@app/core/constants/analytics';
import { ACTION_EDIT_LANGUAGE } from '@app/core/constants/analytics-actions';
import { CTX_SETTINGS_EDITED_LANGUAGE } from '@app/core/constants/analytics-context';
import { EVENT_CHECKEXISTADDRESS, LANGUAGE_NAME_REFRESH, REFRESH_INFO_ALERTS } from '@app/core/constants/channels';
import {
  FEATURE_CODE_SHIPMENTDROPOFF,
  FEATURE_CODE_SHIPMENTONLINE,
  FEATURES_COMM_PREFERENCE,
  FEATURES_EXPRESS_ACCOUNT,
} from '@app/core/constants/features';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { getEmailAddressHashed, getMobileNumberHashed } from '@app/core/utils/masked-contact';
import { CommonService } from '@app/services/country/common.service';
import { FeatureDao } from '@app/storage/dao/feature.dao';
import { Navigator } from '@app/ui/navigation/navigator';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { CardComponent } from '@app/ui/parts/card.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { injectSettingsAnalytics } from '@app/telemetry/settings-analytics';
import { CardBoxComponent } from '../card-box.component';
import { BiometricsRowComponent } from './biometrics-row.component';
import { ThemeChoiceComponent } from './theme-choice.component';

/** The pages that change something of the account, and what is said when they have. */
const CONFIRMATIONS = {
  '/edit-name': 'accountUpdated_nameUpdated',
  '/edit-mobileno': 'accountUpdated_mobileUpdated',
  '/edit-email': 'accountUpdated_emailUpdated',
  '/edit-password': 'accountUpdated_passwordUpdated',
  '/digital-custom-invoices': 'digital_cust_success',
} as const;

/** The hub of all that a signed-in user can change. */
@Component({
  selector: 'app-new-settings',
  imports: [
    BiometricsRowComponent,
    CardBoxComponent,
    CardComponent,
    IonContent,
    PageHeaderComponent,
    RowComponent,
    ThemeChoiceComponent,
    TranslatePipe,
  ],
  templateUrl: './new-settings.page.html',
})
export class NewSettingsPage implements ViewDidEnter {
  private readonly analytics = injectSettingsAnalytics(ADOBE_SUBMODULE_NEW_SETTINGS);
  private readonly common = inject(CommonService);
  private readonly events = inject(Events);
  private readonly features = inject(FeatureDao);
  private readonly globals = inject(Globals);
  private readonly overlays = inject(Overlays);
  private readonly translate = inject(TranslateService);
  private readonly cardBox = viewChild.required(CardBoxComponent);
  /**
   * Without params the loader runs once and doesn't follow a later change of country. A failed
   * read counts as an empty list, which leaves the language without a name.
   */
  private readonly languages = resource({
    loader: () => this.common.getSupportedLanguagesOffline(this.globals.countryCd()).catch(() => []),
  });
  /** Waits until the page is in front again. */
  private confirmation?: string;

  protected readonly navigator = inject(Navigator);
  protected readonly offered = resource({ loader: () => this.findOffered() });

  /**
   * The defaults keep the word "undefined" out of the name, and the checks keep a missing number
   * or email from reaching the hashing functions.
   */
  protected readonly user = computed(() => {
    const { userFirstName = '', userLastName = '', userMobileNo, userEmail } = this.globals.currentUser();
    return {
      name: `${userFirstName} ${userLastName}`,
      mobileNumber: userMobileNo ? getMobileNumberHashed(userMobileNo) : '',
      email: userEmail ? getEmailAddressHashed(userEmail) : '',
    };
  });

  /**
   * Undefined while the languages load, and also when none of them has the user's code.
   */
  protected readonly selectedLanguageName = computed(
    () => this.languages.value()?.find(({ code }) => code === this.globals.currentUser().userLanguageCode)?.localName,
  );

  constructor() {
    this.analytics.opened();
    onBack('new-settings', () => this.goBack());
  }

  /**
   * Ionic calls this whenever the page has finished entering, so also the first time, when no key
   * is set yet. Clearing the key keeps an old message from showing again on the next visit.
   */
  ionViewDidEnter(): void {
    if (this.confirmation) this.cardBox().show(this.translate.instant(this.confirmation));
    this.confirmation = undefined;
  }

  /**
   * The callback only notes the key, because the card box belongs to this page, which isn't in
   * front at that moment. injectReturnToSettings runs the callback before it goes back, so the key
   * is there when ionViewDidEnter looks for it. For example, '/edit-email' leaves
   * 'accountUpdated_emailUpdated'.
   */
  protected edit(page: keyof typeof CONFIRMATIONS): Promise<boolean> {
    return this.navigator.forward(page, { callback: () => (this.confirmation = CONFIRMATIONS[page]) });
  }

  /** The drawer itself changes the language, here and at the backend. */
  protected async presentLanguageList(): Promise<void> {
    const language = await this.overlays.drawer('language-drawer');
    // A drawer that closes without a choice sends neither the event nor the action.
    if (!language) return;
    this.events.publish(LANGUAGE_NAME_REFRESH, language.name);
    this.analytics.trackAction(ACTION_EDIT_LANGUAGE, { [CTX_SETTINGS_EDITED_LANGUAGE]: language.code });
  }

  protected async goBack(): Promise<void> {
    this.events.publish(EVENT_CHECKEXISTADDRESS);
    await this.navigator.backOr('/dashboard');
    // Asked only after the navigation has settled, so the alerts are refreshed when the user has
    // left the settings.
    if (this.globals.tempData.shouldAutoDisplayInfoAlertPopup()) this.events.publish(REFRESH_INFO_ALERTS, true);
  }

  /**
   * The questions are asked one after the other, and the resource has no value until all are
   * answered. Only the delivery preference has a fallback: its failure counts as not offered,
   * whereas a failing isOn fails the whole resource.
   */
  private async findOffered() {
    const isOn = (feature: string) => this.features.findCountryBaseFeatureStatus(feature);
    // With 'Y', the delivery and communication preferences are false whatever the features say,
    // and their lookups are skipped.
    const isBareMetalCtry = this.globals.generalSettings().bareMetalSettings === 'Y';
    return {
      enableExpressAccount: await isOn(FEATURES_EXPRESS_ACCOUNT),
      enableDeliveryPreference: !isBareMetalCtry && (await this.features.findCountryDeliveryPreference().catch(() => false)),
      enableShipmentCreation: (await isOn(FEATURE_CODE_SHIPMENTDROPOFF)) || (await isOn(FEATURE_CODE_SHIPMENTONLINE)),
      enableCommPreference: !isBareMetalCtry && (await isOn(FEATURES_COMM_PREFERENCE)),
    };
  }
}

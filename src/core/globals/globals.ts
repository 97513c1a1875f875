/*
 * Brings together records that are merged member by member, single values under keys of their own,
 * and the inherited signals that end with the run. A setter changes its signal first and starts
 * the write without waiting, so readers see the new value at once and a failed write is only
 * logged. The records hold defaults until `initGlobals` has read them, while the versions, the
 * theme and the location prompts each need their own read call. The flags at the end of the class
 * go straight to the store and have no signal. The getters derive their results from the signals,
 * so they stay reactive inside a computed or a template.
 */
import { computed, inject, Injectable, signal } from '@angular/core';
import * as AppConstants from '../constants/app-constants';
import { Failure } from '../failure';
import { CurrentUser } from './current-user';
import { GeneralSettings, MEMORY_ONLY_SETTINGS, USER_SETTINGS } from './general-settings';
import { HandOver } from './hand-over';
import { KeyValues } from './key-values';
import { NotificationSettings } from './notification-settings';
import { StoredRecord } from './stored-record';
import { StoredValue } from './stored-value';

export type AppTheme = typeof AppConstants.APP_THEME_LIGHT | typeof AppConstants.APP_THEME_DARK | typeof AppConstants.APP_THEME_AUTO;

/** How far a place of the app has come with asking for the position. */
export type LocationAccess =
  | typeof AppConstants.LOCATIONACCESS_DISPLAYTYPE_REQUESTACCESS
  | typeof AppConstants.LOCATIONACCESS_DISPLAYTYPE_ALLOWEDACCESS
  | typeof AppConstants.LOCATIONACCESS_DISPLAYTYPE_DENYACCESS
  | typeof AppConstants.LOCATIONACCESS_DISPLAYTYPE_SKIP;

const WEB_SITE_LOCALES: Record<string, string> = { zh: 'cn-zh', es: 'es-es', it: 'it-it', fr: 'fr-fr' };

/** The state that all screens share. What they read here is reactive, and what has to outlive the run is stored with each change. */
@Injectable({ providedIn: 'root' })
export class Globals extends HandOver {
  /**
   * Must stay above the records and values: field initialisers run from top to bottom, and those
   * below take the store from here.
   */
  private readonly store = inject(KeyValues);

  private readonly user = new StoredRecord(this.store, 'APP_USER', new CurrentUser(), { upgrade: upgradeUser });
  private readonly general = new StoredRecord(this.store, 'GENERAL_SETTINGS', new GeneralSettings(), { memoryOnly: MEMORY_ONLY_SETTINGS });
  private readonly notification = new StoredRecord(this.store, 'NOTIFICATION_SETTINGS', new NotificationSettings());

  readonly currentUser = this.user.value;
  readonly generalSettings = this.general.value;
  readonly notificationSettings = this.notification.value;
  /** The user's country; empty until one is chosen. */
  readonly countryCd = computed(() => this.currentUser().userCountryCd ?? '');

  /**
   * Not stored: undefined after each start, until `setDecimalSeparatorType` is called.
   */
  private readonly decimalSetting = signal<'dot' | 'comma' | undefined>(undefined);
  /** How numbers are written in the user's country: as its setting says, else as is usual there. */
  readonly decimalSeparator = computed(() => this.decimalSetting() ?? usualSeparator(this.countryCd()));

  /**
   * These are undefined until read or set, unlike the records, which hold defaults from the start.
   * That keeps `saveAllGlobals` from writing over a stored value that was not read yet.
   */
  private readonly dbVersion = new StoredValue<number>(this.store, 'DATABASE_VERSION');
  private readonly appVersion = new StoredValue<string>(this.store, 'APP_VERSION');
  private readonly theme = new StoredValue<AppTheme>(this.store, 'APP_THEME');
  private readonly splashAccess = new StoredValue<LocationAccess>(this.store, 'LOCATIONACCESS_SPLASH_DISPLAYED');
  private readonly lokraAccess = new StoredValue<LocationAccess>(this.store, 'LOCATIONACCESS_LOKRA_DISPLAYED');
  private readonly scLokraAccess = new StoredValue<LocationAccess>(this.store, 'LOCATIONACCESS_SCLOKRA_DISPLAYED');
  private readonly mapAccess = new StoredValue<LocationAccess>(this.store, 'LOCATIONACCESS_MAP_DISPLAYED');

  readonly currentDbVersion = this.dbVersion.value;
  readonly currentAppVersion = this.appVersion.value;
  readonly selectedAppTheme = this.theme.value;
  readonly locationDisplayedSplash = this.splashAccess.value;
  readonly locationDisplayedLOKRA = this.lokraAccess.value;
  readonly locationDisplayedSCLOKRA = this.scLokraAccess.value;
  readonly locationDisplayedMAP = this.mapAccess.value;

  /** Reads the stored records. One that can't be read stays as it is, and the next call tries again. */
  async initGlobals(): Promise<Readonly<CurrentUser>> {
    const records = [this.general, this.notification, this.user];
    // Each failure is caught for its own record, so an unreadable one doesn't stop the others, and
    // the call still resolves with the user held at that moment.
    await Promise.all(records.map((record) => record.read().catch((error: unknown) => console.error('Globals:initGlobals()', error))));
    return this.currentUser();
  }

  async saveAllGlobals(): Promise<void> {
    // Repeats writes that the setters have already started. A record that wasn't read yet is read
    // first, so its stored members aren't lost. Neither kind of `save` rejects, so one failure
    // doesn't cut the rest short.
    const all = [this.user, this.general, this.notification, this.dbVersion, this.appVersion];
    const access = [this.lokraAccess, this.splashAccess, this.scLokraAccess, this.mapAccess];
    await Promise.all([...all, ...access].map((value) => value.save()));
  }

  /** Makes the user a guest of the same country. The sign-in page still knows who that was, and nobody else. */
  async clearAllGlobals(): Promise<void> {
    // Has to come before `clear`, which puts the defaults into the signal at once.
    const { userEmail: formerEmail, userLanguageCode, userCountryCd } = this.currentUser();
    const unset = new GeneralSettings();
    // Only the members in `USER_SETTINGS` go back to their defaults. Clearing the whole record
    // would also drop what the country has set, such as `chatUrl`.
    this.general.change(Object.fromEntries(USER_SETTINGS.map((name) => [name, unset[name]])));
    const cleared = [this.user.clear(), this.notification.clear()];
    // Has to follow `clear`: the store completes requests in order, so this record is written
    // after the removal. The other way round, the removal would delete it.
    this.user.change({ formerEmail, userLanguageCode, userCountryCd });
    await Promise.all(cleared);
  }

  setUser(changes: Partial<CurrentUser>): void {
    // Asks whether the member is present, not whether it has a value: a change without a country
    // is normal, one with an empty country is refused.
    if (!('userCountryCd' in changes)) return this.user.change(changes);
    const { userCountryCd, ...others } = changes;
    if (userCountryCd) return this.user.change({ ...changes, userCountryCd: userCountryCd.toUpperCase() });
    console.error('Countrycode is empty or undefined:', userCountryCd);
    // The country held so far stays. `{ userCountryCd: '', userFirstName: 'Ana' }` still sets the
    // name, and an empty country alone sets nothing.
    if (Object.keys(others).length) this.user.change(others);
  }

  setGeneralSettings(changes: Partial<GeneralSettings>): void {
    this.general.change(changes);
  }

  setNotificationSettings(changes: Partial<NotificationSettings>): void {
    this.notification.change(changes);
  }

  getUserFullName(): string {
    const { userFirstName, userLastName } = this.currentUser();
    return (userFirstName ? `${userFirstName} ` : '') + (userLastName ?? '');
  }

  /** The part of the carrier's web addresses that stands for the user's language. */
  getURLLanguageCode(): string {
    // `fr` gives `fr-fr`; `en`, an unset language and a longer code such as `fr-BE` all give
    // `global-en`.
    return WEB_SITE_LOCALES[this.currentUser().userLanguageCode ?? ''] ?? 'global-en';
  }

  getAllNotificationsUnreadCount(): number {
    // Counts of 1 to me, 2 from me, 2 infos, 0 promos and 1 invora give 6. Invora is part of this
    // sum, though `isAllNotificationsOff` leaves it out.
    const { infosNotificationsUnreadCount, promosNotificationsUnreadCount, invoraNotificationsUnreadCount } = this.notificationSettings();
    return (
      this.getShipmentNotificationsUnreadCount() +
      infosNotificationsUnreadCount +
      promosNotificationsUnreadCount +
      invoraNotificationsUnreadCount
    );
  }

  getShipmentNotificationsUnreadCount(): number {
    const { shipmentsToMeNotificationsUnreadCount, shipmentsFromMeNotificationsUnreadCount } = this.notificationSettings();
    return shipmentsToMeNotificationsUnreadCount + shipmentsFromMeNotificationsUnreadCount;
  }

  isToMeNotificationOff(): boolean {
    // On only if the country sends them and the user's switch is set. A level that isn't known yet
    // is undefined, which counts as off.
    return !(this.notificationSettings().notifyToMeShipmentCountryLvl === 'Y' && this.generalSettings().isToMeShipmentEnable);
  }

  isFromMeNotificationOff(): boolean {
    return !(this.notificationSettings().notifyFromMeShipmentCountryLvl === 'Y' && this.generalSettings().isFromMeShipmentEnable);
  }

  isInfoNotificationsEnabled(): boolean {
    // Here the country decides alone; no setting of the user is asked.
    return this.notificationSettings().notifyInfoCountryLvl === 'Y';
  }

  isPromoNotificationsEnabled(): boolean {
    return this.notificationSettings().notifyPromotionCountryLvl === 'Y';
  }

  isInvoraNotificationsEnabled(): boolean {
    return this.notificationSettings().notifyInvoraCountryLvl === 'Y';
  }

  /** The billing portal's notifications don't count. */
  isAllNotificationsOff(): boolean {
    return (
      this.isFromMeNotificationOff() &&
      this.isToMeNotificationOff() &&
      !this.isInfoNotificationsEnabled() &&
      !this.isPromoNotificationsEnabled()
    );
  }

  /** The version of the local tables; nothing on a first run. */
  async initCurrentDbVersion(): Promise<number | undefined> {
    // Rejects where `initGlobals` would go on: an unreadable store must not look like a first run,
    // for which the answer is undefined.
    return this.dbVersion.read().catch((error: unknown) => {
      console.error('Globals:initCurrentDbVersion(): error', error);
      throw new Failure('Failure', error);
    });
  }

  setCurrentDbVersion(version: number): void {
    this.dbVersion.set(version);
  }

  /** The build whose label patches were applied last. */
  async initCurrentAppVersion(): Promise<string | undefined> {
    return this.appVersion.read().catch((error: unknown) => {
      throw new Failure('Failure', error);
    });
  }

  setCurrentAppVersion(version: string): void {
    this.appVersion.set(version);
  }

  checkSavedTheme(): Promise<AppTheme> {
    // The default goes into the signal but not into the store. A failed read rejects and leaves
    // the signal as it was.
    return this.theme.readOr(AppConstants.APP_THEME_LIGHT);
  }

  setSelectedAppTheme(theme: AppTheme): void {
    this.theme.set(theme);
  }

  initLocationAccessDisplaySplash(): Promise<LocationAccess> {
    return readAccess(this.splashAccess);
  }

  setLocationAccessDisplayedSplash(state: LocationAccess): void {
    this.splashAccess.set(state);
  }

  initLocationAccessDisplayLOKRA(): Promise<LocationAccess> {
    return readAccess(this.lokraAccess);
  }

  setLocationAccessDisplayedLOKRA(state: LocationAccess): void {
    this.lokraAccess.set(state);
  }

  initLocationAccessDisplaySCLOKRA(): Promise<LocationAccess> {
    return readAccess(this.scLokraAccess);
  }

  setLocationAccessDisplayedSCLOKRA(state: LocationAccess): void {
    this.scLokraAccess.set(state);
  }

  initLocationAccessDisplayMAP(): Promise<LocationAccess> {
    return readAccess(this.mapAccess);
  }

  setLocationAccessDisplayedMAP(state: LocationAccess): void {
    this.mapAccess.set(state);
  }

  setDecimalSeparatorType(type?: string): void {
    // Anything but these two exact words, undefined included, brings back what is usual in the
    // country.
    this.decimalSetting.set(type === 'comma' || type === 'dot' ? type : undefined);
  }

  // What is only asked for once in a while isn't held here
  readonly getDatabaseAvailability = () => this.store.get<boolean>(AppConstants.DATABASE_CREATED);
  /**
   * These hand on the store's promise, so unlike with the setters above, a failed write reaches
   * the caller.
   */
  readonly setDatabaseAvailability = (created: boolean) => this.store.set(AppConstants.DATABASE_CREATED, created);

  readonly getOptionalUpdate = () => this.store.get<string>(AppConstants.OPTIONALUPDATE_VERSION);
  readonly setOptionalUpdate = (version: string) => this.store.set(AppConstants.OPTIONALUPDATE_VERSION, version);
  readonly removeOptionalUpdate = () => this.store.remove(AppConstants.OPTIONALUPDATE_VERSION);

  readonly getNeverAskAgain = () => this.store.get<boolean>(AppConstants.NEVERASK_AGAIN);
  readonly setNeverAskAgain = (never: boolean) => this.store.set(AppConstants.NEVERASK_AGAIN, never);
  readonly removeNeverAskAgain = () => this.store.remove(AppConstants.NEVERASK_AGAIN);

  readonly getNeverAskWalkFlowAgain = () => this.store.get<boolean>(AppConstants.NEVERASK_WALKFLOW_AGAIN);
  readonly setNeverAskWalkFlowAgain = (never: boolean) => this.store.set(AppConstants.NEVERASK_WALKFLOW_AGAIN, never);
  readonly removeNeverAskWalkFlowAgain = () => this.store.remove(AppConstants.NEVERASK_WALKFLOW_AGAIN);

  // Whether an explanation is shown again; it is when nothing is stored
  readonly getWalkFlowPopUpVisibility = () => this.store.get<boolean>(AppConstants.WALK_FLOW_POP_UP_VISIBILITY);
  readonly setWalkFlowPopUpVisibility = (visible: boolean) => this.store.set(AppConstants.WALK_FLOW_POP_UP_VISIBILITY, visible);
  /**
   * Brings the explanation back, as a missing entry counts as visible.
   */
  readonly removeWalkFlowPopUpVisibility = () => this.store.remove(AppConstants.WALK_FLOW_POP_UP_VISIBILITY);

  readonly getClickFlowPopUpVisibility = () => this.store.get<boolean>(AppConstants.CLICK_FLOW_POP_UP_VISIBILITY);
  readonly setClickFlowPopUpVisibility = (visible: boolean) => this.store.set(AppConstants.CLICK_FLOW_POP_UP_VISIBILITY, visible);
  readonly removeClickFlowPopUpVisibility = () => this.store.remove(AppConstants.CLICK_FLOW_POP_UP_VISIBILITY);

  readonly getWalkClickFlowPopUpVisibility = () => this.store.get<boolean>(AppConstants.WALK_CLICK_FLOW_POP_UP_VISIBILITY);
  readonly setWalkClickFlowPopUpVisibility = (visible: boolean) => this.store.set(AppConstants.WALK_CLICK_FLOW_POP_UP_VISIBILITY, visible);
  readonly removeWalkClickFlowPopUpVisibility = () => this.store.remove(AppConstants.WALK_CLICK_FLOW_POP_UP_VISIBILITY);
}

/** Earlier releases stored the country code in any case, and the password with it. */
function upgradeUser(stored: Partial<CurrentUser> & { userPassword?: string }): Partial<CurrentUser> {
  // Works on a copy. Without a stored country the member is present but undefined, and `countryCd`
  // makes that an empty string.
  const user = { ...stored, userCountryCd: stored.userCountryCd?.toUpperCase() };
  delete user.userPassword;
  return user;
}

function readAccess(access: StoredValue<LocationAccess>): Promise<LocationAccess> {
  const ask = AppConstants.LOCATIONACCESS_DISPLAYTYPE_REQUESTACCESS;
  return access.readOr(ask).catch((error: unknown) => {
    // An unreadable state counts as not asked yet. The signal isn't touched in this case, so a
    // later save doesn't write this answer over the stored one.
    console.error('The state of a location prompt is unknown', error);
    return ask;
  });
}

function usualSeparator(countryCd: string): 'dot' | 'comma' {
  // `maximize` adds the likeliest language: `und-BE` becomes `nl-Latn-BE`. Without a country the
  // US is taken, which gives a dot. A malformed code makes `Intl.Locale` throw a RangeError.
  const locale = new Intl.Locale(`und-${countryCd || 'US'}`).maximize();
  // Formats a sample and looks for the comma: 1.5 is `1,5` in Belgium and `1.5` in the US. A
  // decimal sign that is neither counts as a dot.
  return (1.5).toLocaleString(locale).includes(',') ? 'comma' : 'dot';
}

/*
 * Lists the languages offered to the user and switches the app to the one tapped. What counts as
 * chosen is read from the current user in globals, not from the tap, so the chosen row, the check
 * after a change and the answer of the drawer agree. Saving the choice in the user's settings is a
 * separate step that doesn't hold up the closing.
 */
import { Component, computed, inject, OnInit, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { Globals } from '@app/core/globals/globals';
import { patiently } from '@app/core/look-up';
import { SupportedLanguage } from '@app/core/records/supported-language';
import { getMomentsLanguageCode } from '@app/core/utils/language-code-util';
import { ProfileService } from '@app/services/account/profile.service';
import { UserLanguageService } from '@app/services/country/user-language.service';
import { UserSettingsDao } from '@app/storage/dao/user-settings.dao';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { ArrowKeysDirective } from '@app/ui/directives/arrow-keys.directive';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { DrawerFrameComponent } from '@app/ui/parts/drawer-frame.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { RowComponent } from '@app/ui/parts/row.component';
import { SkeletonComponent } from '@app/ui/parts/skeleton.component';
import { CrashLog } from '@app/telemetry/crash-log';

/** Has the app speak another language of the user's country, and closes with the one that it speaks. */
@Component({
  selector: 'app-language-drawer',
  imports: [ArrowKeysDirective, ButtonComponent, DrawerFrameComponent, EmptyStateComponent, RowComponent, SkeletonComponent, TranslatePipe],
  template: `
    <app-drawer-frame appArrowKeys [heading]="'common_language' | translate" (leave)="closeBottomDrawerLanguages()">
      @for (language of languageCodes(); track language.code) {
        <button
          appRow
          [lang]="tagOf(language)"
          [heading]="language.localName"
          [chosen]="language.code === defaultLanguage()"
          (click)="setLanguage(language)"
        ></button>
      } @empty {
        @if (loading.running()) {
          <app-skeleton [rows]="3" />
        } @else {
          <app-empty-state icon="offline" [heading]="'language_none' | translate" [text]="'language_noneText' | translate">
            <button appButton look="quiet" (click)="initData()">{{ 'common_tryAgain' | translate }}</button>
          </app-empty-state>
        }
      }
    </app-drawer-frame>
  `,
})
export class LanguageDrawerPage implements OnInit {
  private readonly alerts = inject(AlertUtil);
  private readonly crashLog = inject(CrashLog);
  private readonly globals = inject(Globals);
  private readonly language = inject(UserLanguageService);
  private readonly overlays = inject(Overlays);
  private readonly profile = inject(ProfileService);
  private readonly userSettings = inject(UserSettingsDao);

  readonly languageCodes = signal<readonly SupportedLanguage[]>([]);
  /**
   * Computed, so it follows the user in globals: once changeLanguage has taken effect there, this
   * gives the new code without being set here.
   */
  readonly defaultLanguage = computed(() => this.globals.currentUser().userLanguageCode ?? '');
  readonly loading = new Attempt();

  ngOnInit(): void {
    void this.initData();
  }

  initData(): Promise<void> {
    return this.loading.run(async () => {
      // A failure is logged and becomes an empty list, so the template ends up at the empty state
      // with its button to try again.
      const languages = await this.language.getLanguages().catch((error: unknown) => {
        this.crashLog.logError('Account', 'Account:initData()', error);
        return [];
      });
      this.languageCodes.set(languages);
    });
  }

  async setLanguage({ code, localName }: SupportedLanguage): Promise<void> {
    await this.alerts.while(() => this.language.changeLanguage(code));
    // The user's code tells whether the change took effect. If nl was tapped and the code is still
    // en, the toast names the language that was tapped and nothing is saved. A guest gets the new
    // language without a request to save it.
    if (this.defaultLanguage() !== code) void this.alerts.showAlertToast(['language_notLoaded', { language: localName }]);
    else if (!this.globals.isGuest()) void this.updateUserSettings();
    // Closes in either case, also after the toast, and answers with the language that is then
    // spoken.
    await this.closeBottomDrawerLanguages();
  }

  /**
   * Fills the lang attribute of the row, by which a screen reader can pronounce each name in its
   * own language.
   */
  tagOf({ code, countryCd }: SupportedLanguage): string {
    return getMomentsLanguageCode(code, countryCd);
  }

  /**
   * Serves the frame's leave event as well, so a drawer left without a choice still answers with
   * the current language.
   */
  closeBottomDrawerLanguages(): Promise<void> {
    const code = this.defaultLanguage();
    // The name is empty if the list hasn't loaded or doesn't contain the user's code.
    const name = this.languageCodes().find((language) => language.code === code)?.localName ?? '';
    return this.overlays.close('language-drawer', { code, name });
  }

  /** Goes on after the drawer has closed. */
  private async updateUserSettings(): Promise<void> {
    // A function rather than a value, so the code is read anew for each call.
    const chosen = () => ({ languageCd: this.defaultLanguage() }); // perhaps another one by the time of the second attempt
    try {
      // The backend comes first. If it fails for good, the stored settings are left as they were.
      await patiently(() => this.profile.updateUserSettingsOnline(chosen()));
      await this.userSettings.update(chosen());
    } catch (error) {
      // Logged without a message to the user: the app already speaks the language, and setLanguage
      // doesn't await this method, so an error that got out would go unhandled.
      this.crashLog.logError('Account', 'Account:updateUserSettings()', error);
    }
  }
}

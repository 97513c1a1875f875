/*
 * Checks a one-time code for a mobile number or an email address, then looks up whether an account
 * belongs to it. The request handed over by the previous screen supplies the receiver and tells
 * whether the code serves a deletion or a sign-in. The entry object runs verify first and goOn for
 * the step after it, where the user is either passed on to the new password or told that there is
 * no account.
 */
import { Component, inject, OnDestroy, signal, viewChild } from '@angular/core';
import { IonContent, ViewDidEnter, ViewWillEnter } from '@ionic/angular';
import { TranslatePipe } from '@ngx-translate/core';
import { Globals } from '@app/core/globals/globals';
import { CodeEntry } from '@app/shared/verification/code-entry';
import { DeletionProof } from '@app/services/account/deletion-proof';
import { OneTimeCodes } from '@app/services/account/one-time-codes.service';
import { RegistrationService } from '@app/services/account/registration.service';
import { Navigator } from '@app/ui/navigation/navigator';
import { Inputs } from '@app/ui/navigation/screens';
import { CodeEntryComponent } from '@app/ui/parts/code-entry.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';

/** Takes the code that proves whose account it is, before its password is replaced. */
@Component({
  selector: 'app-reset-password-code',
  imports: [CodeEntryComponent, IonContent, PageHeaderComponent, TranslatePipe],
  template: `
    <app-page-header [label]="'forgotpassword_resetPassword' | translate" [heading]="'registration_verifyYou' | translate" back />
    <ion-content class="form"><app-code-entry [entry]="entry" /></ion-content>
  `,
})
export class ResetPasswordCodePage implements ViewWillEnter, ViewDidEnter, OnDestroy {
  private readonly codes = inject(OneTimeCodes);
  private readonly deletionProof = inject(DeletionProof);
  private readonly globals = inject(Globals);
  private readonly navigator = inject(Navigator);
  private readonly registration = inject(RegistrationService);
  private readonly codeEntry = viewChild.required(CodeEntryComponent);

  /**
   * Outlives a single visit: the hand-over is taken on entering, and later steps and returns to
   * this page read it from here.
   */
  private readonly request = signal<Inputs<'reset-password-code'> | undefined>(undefined);

  protected readonly entry = new CodeEntry({
    receiver: () => this.receiver(),
    verify: (code) => this.verify(code, this.request()?.originDelete ? 'deletion' : 'sign-in'),
    goOn: () => this.openAccount(),
    refusalStays: 5000,
  });

  ionViewWillEnter(): void {
    // A fresh hand-over replaces the request; coming back without one keeps the earlier request,
    // so the receiver isn't lost.
    this.request.update((before) => this.navigator.takeHandOver('reset-password-code') ?? before);
    if (!this.request()) void this.navigator.root('/forgot-password');
  }

  /** Who comes back from the new password can go there again with the same code. */
  ionViewDidEnter(): void {
    // The required view query throws when it is read before the view exists, so the component is
    // reached only in this later hook.
    if (this.entry.isProven()) this.codeEntry().clear();
  }

  ngOnDestroy(): void {
    // Tied to the end of the page, not to leaving it, because the page for the new password still
    // uses the proof while this one waits in the navigation stack.
    this.deletionProof.forget();
  }

  private async openAccount(): Promise<void> {
    const receiver = this.receiver();
    const hasAccount = await (this.isMobile()
      ? this.registration.checkUserByMobile(receiver)
      : this.registration.checkUserByEmail(receiver));
    // The receiver travels under the name email even when it is a mobile number.
    if (hasAccount) await this.navigator.forward('/reset-password', { email: receiver, originDelete: this.request()?.originDelete });
    else this.entry.close('common_validEmailMobile');
  }

  private verify(code: string, use: 'sign-in' | 'deletion'): Promise<void> {
    // Only the mobile variant needs a country code, which is taken from the globals and not from
    // the request.
    return this.isMobile()
      ? this.codes.verifySMSActivationCode(this.receiver(), code, this.globals.countryCd(), use)
      : this.codes.verifyEmailActivationCode(this.receiver(), code, use);
  }

  private receiver(): string {
    return this.request()?.receiver ?? '';
  }

  private isMobile(): boolean {
    // Whatever lacks an '@' counts as a mobile number, and so does the empty receiver of a missing
    // request.
    return !this.receiver().includes('@');
  }
}

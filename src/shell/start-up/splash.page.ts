import { Component, inject, OnInit, signal } from '@angular/core';
import type { ViewDidEnter } from '@ionic/angular';
import { IonContent } from '@ionic/angular/ion-content';
import { TranslatePipe } from '@ngx-translate/core';
import { Scheduler } from '@app/core/scheduler';
import { NativeSplash } from '@app/platform/native-splash';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { DatabasePatching } from './database-patching';
import { StartTrouble } from './start-trouble';
import { StartUp } from './start-up';

/** A start that ends sooner needs no spinner, and would only be held up by one. */
const NOTICEABLE = 1500;

/** An answer that takes longer may never come; until it has failed, somebody should know what the app is waiting for. */
const SLOW = 5000;

/** Lets the picture of index.html be seen while the app starts, and says what to do when it can't. */
@Component({
  selector: 'app-splash',
  imports: [ButtonComponent, EmptyStateComponent, IonContent, LoadingComponent, TranslatePipe],
  template: `
    @if (trouble.shown(); as shown) {
      <ion-content>
        <app-empty-state [icon]="shown.icon" [heading]="shown.heading | translate" [text]="shown.text | translate">
          <button appButton (click)="trouble.retry()">{{ shown.button | translate }}</button>
          @if (shown.canStartOver) {
            <button appButton look="link" (click)="startOver()">{{ 'splash_startOver' | translate }}</button>
          }
        </app-empty-state>
      </ion-content>
    } @else if (isWaiting()) {
      <app-loading [text]="isSlow() ? ('splash_slow' | translate) : undefined" />
    }
  `,
  styles: `
    button + button {
      margin-block-start: 16px;
    }
    app-loading {
      position: absolute;
      inset-block-end: 18%;
      inset-inline: 0;
      justify-content: center;
      color: var(--ink-3);
      animation: show 400ms;
    }
    /* While the app asks something, it isn't the app that takes its time */
    :host-context(.backdrop-no-scroll) app-loading {
      display: none;
    }
    @keyframes show {
      from {
        opacity: 0;
      }
    }
  `,
})
export class SplashPage implements OnInit, ViewDidEnter {
  private readonly alerts = inject(AlertUtil);
  private readonly nativeSplash = inject(NativeSplash);
  private readonly patching = inject(DatabasePatching);
  private readonly startUp = inject(StartUp);

  protected readonly trouble = inject(StartTrouble);
  protected readonly isWaiting = signal(false);
  protected readonly isSlow = signal(false);

  constructor() {
    const scheduler = new Scheduler();
    scheduler.after(NOTICEABLE, () => this.isWaiting.set(true));
    scheduler.after(SLOW, () => this.isSlow.set(true));
  }

  /** The start has no need to wait until its picture is seen. */
  ngOnInit(): void {
    void this.startUp.start();
  }

  ionViewDidEnter(): void {
    void this.nativeSplash.hide();
  }

  async startOver(): Promise<void> {
    if (!(await this.alerts.confirm('splash_startOver', 'splash_startOverSure', 'common_labelCancel', 'splash_startOver'))) return;
    try {
      await this.alerts.while(() => this.patching.startOver());
      location.reload();
    } catch (error) {
      await this.alerts.showSystemError('SplashPage', 'SplashPage:startOver()', error);
    }
  }
}

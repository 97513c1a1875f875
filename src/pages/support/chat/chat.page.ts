/*
 * Builds the chat's address once from settings, user and inputs, and loads it in a frame if the
 * network is there and the address is accepted. One state signal steers everything: the timers and
 * the frame's load event act only while it says "loading", and leaving depends on it too. One
 * scheduler holds all timers, and each failure or departure clears it before anything new is
 * planned. Back leads to a question, then to a request to the frame, and after a fixed wait to
 * closing the page.
 */
import { Component, computed, ElementRef, inject, input, OnInit, signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Attempt } from '@app/core/attempt';
import { IFRAME_EVENT_JRD_SESSION_END_REQUEST } from '@app/core/constants/chat';
import { isOwnPage } from '@app/core/frame-sender';
import { Globals } from '@app/core/globals/globals';
import { Scheduler } from '@app/core/scheduler';
import { getBuildInformation } from '@app/core/utils/device-util';
import { DeviceInfo } from '@app/platform/device-info';
import { NetworkState } from '@app/platform/network-state';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { AlertUtil } from '@app/ui/alert/alert.service';
import { FrameAddressDirective } from '@app/ui/directives/frame-address.directive';
import { askBeforeReload } from '@app/ui/forms/may-leave';
import { onBack } from '@app/ui/navigation/on-back';
import { Overlays } from '@app/ui/navigation/overlays';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';
import { NoticeComponent } from '@app/ui/parts/notice.component';
import { PageHeaderComponent } from '@app/ui/parts/page-header.component';
import { generateURL } from './chat-address';

/**
 * Milliseconds between two looks at the network, and so about the longest that a loading page goes
 * on without one.
 */
const WATCH_NETWORK_EVERY = 700;
/**
 * How long one try may stay in "loading" before it counts as failed; each new try gets the full
 * time.
 */
const PATIENCE = 20_000;
/** The chat platform doesn't say when it has ended a chat, so it gets this long. */
const TIME_TO_END = 5000;

/** The chat platform's web chat in a frame. A chat that is going on outlasts a lost network, with what is being typed in it. */
@Component({
  selector: 'app-chat',
  imports: [
    ButtonComponent,
    EmptyStateComponent,
    FrameAddressDirective,
    LoadingComponent,
    NoticeComponent,
    PageHeaderComponent,
    TranslatePipe,
  ],
  templateUrl: './chat.page.html',
  styleUrl: './chat.page.scss',
})
export class ChatPage implements OnInit {
  private readonly alerts = inject(AlertUtil);
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly keyboard = inject(OnScreenKeyboard);
  private readonly overlays = inject(Overlays);
  private readonly asking = new Attempt();
  private readonly scheduler = new Scheduler();
  private readonly frame = viewChild<ElementRef<HTMLIFrameElement>>('frame');

  readonly identifier = input('');
  readonly localeCode = input('');
  readonly serviceTime = input('');
  readonly phoneNumber = input<string>();
  readonly wayBill = input('');

  protected readonly network = inject(NetworkState);
  /**
   * "loading" becomes "chatting" or "failed", and a new try turns "failed" back into "loading".
   * Nothing here leads out of "leaving" but the closing of the page.
   */
  protected readonly state = signal<'loading' | 'chatting' | 'failed' | 'leaving'>('loading');
  protected readonly url = signal('');
  /**
   * An address that can't be parsed gives an empty origin instead of an exception, and the check
   * in load() then decides about it.
   */
  private readonly origin = computed(() => URL.parse(this.url())?.origin ?? '');
  /** The country says where its chat is; an empty host is the one that served the app. */
  protected readonly hosts = computed(() => ['', URL.parse(this.url())?.host ?? '']);

  constructor() {
    onBack('chat', () => this.promptLeavingChat());
    askBeforeReload(() => this.state() === 'chatting');
  }

  ngOnInit(): void {
    // The address has to be set first, since load() judges the origin and the hosts that are
    // derived from it.
    this.url.set(this.address());
    this.load();
  }

  /**
   * Serves the first try and later ones alike. A later try starts without old timers, because
   * fail() has stopped them; otherwise a leftover one could cut it short.
   */
  protected load(): void {
    if (!this.network.online() || !isOwnPage(this.origin(), this.hosts())) return this.fail();
    this.state.set('loading');
    // This goes on ticking during a chat, but the check for "loading" makes it harmless there: a
    // network lost after the frame has loaded doesn't take the chat away.
    this.scheduler.every(WATCH_NETWORK_EVERY, () => {
      if (!this.network.online() && this.state() === 'loading') this.fail();
    });
    this.scheduler.after(PATIENCE, () => {
      if (this.state() === 'loading') this.fail();
    });
  }

  protected iFrameLoaded(frame: HTMLIFrameElement): void {
    // A new frame reports its empty page first
    if (frame.src && this.state() === 'loading') this.state.set('chatting');
  }

  protected promptLeavingChat(): Promise<void> {
    return this.asking.run(async () => {
      // The state is checked before the question, so pressing Back again during the five seconds
      // of leaving asks nothing and sends nothing.
      if (this.state() !== 'leaving' && (await this.alerts.confirmLeaving('chat_leave_session_message'))) await this.leave();
    });
  }

  private async leave(): Promise<void> {
    void this.keyboard.hide();
    // The state is read again here because loading may have failed while the question was open. A
    // failed page has no chat to end, so it closes at once.
    if (this.state() === 'failed') return this.overlays.close('chat');
    // Clearing has to come before the closing is planned, as it would remove that timer too.
    this.scheduler.stopAll();
    this.state.set('leaving');
    this.scheduler.after(TIME_TO_END, () => void this.overlays.close('chat'));
    // The origin limits delivery to the site that the frame was meant to show: if the frame is
    // elsewhere by then, the browser drops the message. The page closes after its wait in either
    // case.
    this.frame()?.nativeElement.contentWindow?.postMessage(IFRAME_EVENT_JRD_SESSION_END_REQUEST, this.origin());
  }

  private fail(): void {
    this.scheduler.stopAll();
    this.state.set('failed');
  }

  private address(): string {
    // Without a chat address the result leads to "failed" and not to an exception. The waybill is
    // passed on only for exactly "Y"; "y" or a missing setting leaves it empty.
    const { chatUrl, jrdIncludeAWB } = this.globals.generalSettings();
    return generateURL(chatUrl ?? '', {
      customerName: this.globals.getUserFullName(),
      customerEmail: this.globals.currentUser().userEmail,
      identifier: this.identifier(),
      countryCode: this.globals.countryCd(),
      serviceTime: this.serviceTime(),
      customerLocale: this.localeCode(),
      phoneNumber: this.phoneNumber(),
      WayBill: jrdIncludeAWB === 'Y' ? this.wayBill() : '',
      appVersion: getBuildInformation(this.device),
    });
  }
}

import { ChangeDetectorRef, Component, DestroyRef, inject, input, signal } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { SERVICE_POINT_RELOAD } from '@app/core/constants/channels';
import { isOwnPage } from '@app/core/frame-sender';
import { Latest } from '@app/core/latest';
import { injectListen } from '@app/core/listen';
import { Scheduler } from '@app/core/scheduler';
import { homeOrigin } from '@app/core/settings';
import { NetworkState } from '@app/platform/network-state';
import { FrameAddressDirective } from '@app/ui/directives/frame-address.directive';
import { ButtonComponent } from '@app/ui/parts/button.component';
import { EmptyStateComponent } from '@app/ui/parts/empty-state.component';
import { LoadingComponent } from '@app/ui/parts/loading.component';

const PATIENCE = 20_000;

/** The service point locator in a frame; when it doesn't come, the offer to try again. It comes back with the network. */
@Component({
  selector: 'app-locator-frame',
  imports: [ButtonComponent, EmptyStateComponent, FrameAddressDirective, LoadingComponent, TranslatePipe],
  template: `
    @if (state() === 'failed') {
      <app-empty-state role="alert" icon="refresh" [heading]="'servicepoint_failed' | translate" [text]="'common_serverError' | translate">
        <button appButton look="quiet" (click)="retryLoad()">{{ 'common_tap' | translate }}</button>
      </app-empty-state>
    } @else if (url()) {
      <iframe
        #frame
        allow="geolocation; fullscreen"
        [title]="'servicepoint_title2' | translate"
        [appFrameAddress]="url()"
        (load)="iFrameLoaded(frame)"
      ></iframe>
    }
    @if (state() === 'loading') {
      <app-loading page />
    }
  `,
  styles: `
    :host {
      display: grid;
      flex: 1;
      min-block-size: 0;
    }
    :host > * {
      grid-area: 1 / 1;
    }
    app-empty-state {
      align-self: start;
    }
    iframe {
      inline-size: 100%;
      block-size: 100%;
      border: 0;
    }
  `,
})
export class LocatorFrameComponent {
  private readonly view = inject(ChangeDetectorRef);
  private readonly network = inject(NetworkState);
  private readonly latest = new Latest();
  private readonly scheduler = new Scheduler();

  /** Works out the locator's address; it may ask the user for the position first. */
  readonly findAddress = input.required<() => Promise<string>>();

  protected readonly state = signal<'loading' | 'shown' | 'failed'>('loading');
  protected readonly url = signal('');

  constructor() {
    injectListen()(SERVICE_POINT_RELOAD, () => this.build());
    const changes = this.network.onChange((online) => (online ? void this.retryLoad() : this.state.set('failed')));
    inject(DestroyRef).onDestroy(() => changes.unsubscribe());
  }

  /** Begins anew, with an empty frame. */
  async load(): Promise<void> {
    this.scheduler.stopAll();
    this.url.set('');
    this.state.set(this.network.online() ? 'loading' : 'failed');
    // Remove the frame now: if it stayed and got the same address, it would report no load
    this.view.detectChanges();
    if (this.network.online()) await this.build();
  }

  /** With the address of the last time, where it came that far. */
  protected async retryLoad(): Promise<void> {
    if (this.url()) this.show(this.url());
    else await this.load();
  }

  protected iFrameLoaded(frame: HTMLIFrameElement): void {
    // A new frame reports its empty page first
    if (frame.src) this.state.set('shown');
  }

  private async build(): Promise<void> {
    const call = this.latest.next();
    const url = await this.findAddress()();
    if (!call.aborted) this.show(url);
  }

  private show(url: string): void {
    this.url.set(url);
    if (!this.network.online() || !isOwnPage(URL.parse(url, homeOrigin)?.origin ?? '')) return this.state.set('failed');
    if (this.state() === 'failed') this.state.set('loading');
    this.scheduler.stopAll();
    this.scheduler.after(PATIENCE, () => this.state.update((state) => (state === 'loading' ? 'failed' : state)));
  }
}

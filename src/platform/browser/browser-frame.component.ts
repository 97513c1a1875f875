/*
 * Plays a BrowserWindow as an iframe inside a panel. Once the view exists, ngAfterViewInit ties
 * the progress bar to the window's events and makes a FrameLink, which loads the address and
 * carries messages both ways: scripts and styles go out through it, and InAppBrowser passes
 * incoming messages to hear(). Closing here only emits done, upon which InAppBrowser destroys the
 * component and ends the window.
 */
import { AfterViewInit, Component, computed, ElementRef, input, output, signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { homeOrigin } from '@app/core/settings';
import { BrowserOptions } from './browser-options';
import { BrowserControls, BrowserWindow, ClosedBy } from './browser-window';
import { FrameLink } from './frame-link';
import { PanelComponent } from '../panel/panel.component';

/** The in-app browser as a frame over the whole app. */
@Component({
  selector: 'app-browser-frame',
  imports: [PanelComponent, TranslatePipe],
  template: `
    <app-panel [heading]="heading()" [note]="note()" [closable]="closable()" [closeText]="closeText()" (leave)="leave()">
      @if (loading()) {
        <progress [attr.aria-label]="'platform_loading' | translate"></progress>
      }
      <iframe #page [title]="heading()"></iframe>
      <dialog #question role="alertdialog" aria-labelledby="browser-question" aria-describedby="browser-question-text">
        <h2 id="browser-question">{{ options().closebuttonconfirmationtitle }}</h2>
        <p id="browser-question-text">{{ options().closebuttonconfirmationmsg }}</p>
        <button type="button" class="main" (click)="done.emit('closeDialog')">{{ options().closebuttonconfirmationoktxt }}</button>
        <button type="button" class="other" autofocus (click)="question.close()">{{ options().closebuttonconfirmationcanceltxt }}</button>
      </dialog>
    </app-panel>
  `,
  styleUrls: ['../panel/panel-buttons.scss', './browser-frame.component.scss'],
})
export class BrowserFrameComponent implements AfterViewInit, BrowserControls {
  readonly window = input.required<BrowserWindow>();
  readonly address = input.required<string>();
  readonly options = input.required<BrowserOptions>();
  readonly done = output<ClosedBy>();

  private readonly panel = viewChild.required(PanelComponent);
  private readonly page = viewChild.required<ElementRef<HTMLIFrameElement>>('page');
  private readonly question = viewChild.required<ElementRef<HTMLDialogElement>>('question');
  private readonly link = signal<FrameLink | undefined>(undefined);

  protected readonly loading = signal(true);
  /** Nothing for the app's own host, whose name tells the user nothing. */
  private readonly site = computed(() => {
    // Empty for a data: address, so a document from memory names no site.
    const { host } = new URL(this.address());
    return host === new URL(homeOrigin).host ? '' : host;
  });
  private readonly title = computed(() => this.options().windowtitlecaption?.trim() ?? '');
  protected readonly heading = computed(() => this.title() || this.link()?.title() || this.site() || document.title);
  /** A page that names itself could claim anything, so its host stands below. */
  protected readonly note = computed(() => {
    // Without a caption, a page at pay.example is headed "pay.example" and has no note; once it
    // calls itself "Checkout", that becomes the heading and the host moves to the note.
    const isWanted = !this.title() || this.options().urldomainaswindowtitle === 'yes';
    return isWanted && this.heading() !== this.site() ? this.site() : '';
  });
  protected readonly closable = computed(() => this.options().suppresscloseaction !== 'yes');
  protected readonly closeText = computed(() => this.options().closebuttoncaption?.replace(/^X$/i, '') ?? '');

  ngAfterViewInit(): void {
    const window = this.window();
    // The subscriptions needn't be kept, since the window drops its handlers in close() and end().
    window.on('loadstart', () => this.loading.set(true));
    window.on('loadstop', () => this.loading.set(false));
    this.link.set(new FrameLink(this.page().nativeElement, window, this.address()));
    // A hidden frame has its address by now, so it can load before show() is called.
    if (this.options().hidden !== 'yes') this.show();
  }

  /** Takes a message that the app's window got; false when it isn't from this frame. */
  hear(event: MessageEvent): boolean {
    return this.link()?.hear(event) ?? false;
  }

  show(): void {
    this.panel().show();
  }

  close(): void {
    this.done.emit('app');
  }

  run(script: string): void {
    // Dropped, not queued, while there is no link. For a web address the link names the opened
    // origin as the target, so a page of another origin doesn't get the script.
    this.link()?.send('run', script);
  }

  addStyle(css: string): void {
    this.link()?.send('style', css);
  }

  protected leave(): void {
    if (!this.closable()) return;
    // Without the question it closes at once; with it, the first button emits "closeDialog" and
    // the second only shuts the question.
    if (this.options().closebuttonconfirmation !== 'yes') return this.done.emit('closeButton');
    const question = this.question().nativeElement;
    // close() does nothing to a closed dialog, so the pair serves the first question and a
    // repeated one alike.
    question.close(); // one that is open may have come to lie below the panel
    question.showModal();
  }
}

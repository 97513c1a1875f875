import { AfterViewInit, Component, computed, ElementRef, inject, input, OnDestroy, output, signal, viewChild } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { FileChooser } from './file-chooser';
import { PanelComponent } from '../panel/panel.component';

/** What the camera is opened for. The texts are label keys. */
export interface CameraTask {
  heading: string;
  /** Shown over the camera's picture. */
  hint: string;
  /** Names the button that takes the picture; without one, the camera is read until something is found. */
  take?: string;
  /** Told when a chosen picture doesn't serve. */
  useless: string;
  read(picture: HTMLVideoElement | File): Promise<unknown>;
}

/** The camera over the whole app, with a picture from the device for those whom the camera doesn't help. */
@Component({
  selector: 'app-camera-view',
  imports: [PanelComponent, TranslatePipe],
  template: `
    <app-panel [heading]="task().heading | translate" (leave)="done.emit(undefined)">
      <div class="view">
        <video #video playsinline [muted]="true" [hidden]="camera() !== 'live'"></video>
        <p role="status">{{ note() | translate }}</p>
      </div>
      <footer>
        @if (task().take; as take) {
          <button type="button" class="main" [disabled]="camera() !== 'live'" (click)="use(video)">{{ take | translate }}</button>
        }
        <button type="button" class="other" (click)="choose()">{{ 'platform_choosePicture' | translate }}</button>
      </footer>
    </app-panel>
  `,
  styleUrls: ['../panel/panel-buttons.scss', './camera-view.component.scss'],
})
export class CameraViewComponent implements AfterViewInit, OnDestroy {
  readonly task = input.required<CameraTask>();
  /** What was made of the picture; nothing when the user left. */
  readonly done = output<unknown>();

  private readonly chooser = inject(FileChooser);
  private readonly panel = viewChild.required(PanelComponent);
  private readonly video = viewChild.required<ElementRef<HTMLVideoElement>>('video');
  private readonly useless = signal(false);
  private stream?: MediaStream;
  private gone = false;

  protected readonly camera = signal<'starting' | 'live' | 'missing'>('starting');
  protected readonly note = computed(() => {
    if (this.useless()) return this.task().useless;
    return { starting: 'platform_loading', live: this.task().hint, missing: 'platform_noCamera' }[this.camera()];
  });

  ngAfterViewInit(): void {
    this.panel().show();
    void this.start(this.video().nativeElement);
  }

  ngOnDestroy(): void {
    this.gone = true;
    this.stop();
  }

  protected async choose(): Promise<void> {
    const picture = await this.chooser.choose('image/*');
    if (picture) await this.use(picture);
  }

  protected async use(picture: HTMLVideoElement | File): Promise<void> {
    this.useless.set(!(await this.tryOut(picture)));
  }

  private async start(video: HTMLVideoElement): Promise<void> {
    try {
      this.stream = await navigator.mediaDevices.getUserMedia({
        video: { facingMode: 'environment', width: { ideal: 1920 }, height: { ideal: 1080 } },
      });
      if (this.gone) return this.stop();
      video.srcObject = this.stream;
      await video.play();
    } catch {
      return this.camera.set('missing');
    }
    this.camera.set('live');
    if (!this.task().take) await this.watch(video);
  }

  private async watch(video: HTMLVideoElement): Promise<void> {
    while (!(await this.tryOut(video))) await new Promise((resolve) => setTimeout(resolve, 100));
  }

  /** True when nothing is left to do. */
  private async tryOut(picture: HTMLVideoElement | File): Promise<boolean> {
    const result = this.gone
      ? undefined
      : await this.task()
          .read(picture)
          .catch((error: unknown) => console.warn('CameraView: unreadable picture', error));
    if (this.gone) return true;
    if (result === undefined) return false;
    this.done.emit(result);
    return true;
  }

  private stop(): void {
    for (const track of this.stream?.getTracks() ?? []) track.stop();
  }
}

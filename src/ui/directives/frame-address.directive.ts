import { Directive, effect, ElementRef, inject, input } from '@angular/core';
import { isOwnPage } from '@app/core/frame-sender';
import { homeOrigin, settings } from '@app/core/settings';

/** Shows a page of the carrier inside a page of the app. Only https and the listed hosts are let in; other addresses leave the frame empty. */
@Directive({ selector: 'iframe[appFrameAddress]' })
export class FrameAddressDirective {
  private readonly frame = inject<ElementRef<HTMLIFrameElement>>(ElementRef).nativeElement;

  readonly appFrameAddress = input.required<string | undefined>();
  readonly hosts = input<readonly string[]>(settings.frameHosts);

  constructor() {
    effect(() => {
      const url = URL.parse(this.appFrameAddress() ?? '', homeOrigin);
      if (url && isOwnPage(url.origin, this.hosts())) this.frame.src = url.href;
      else this.frame.src = 'about:blank';
    });
  }
}

/*
 * Renders a tinted box with an icon, an optional headline and whatever content the page puts
 * inside, with an `appButton` set apart at the end. `tone` drives the look: it is the CSS class of
 * the host and the key of the icon. It also drives how a screen reader hears the box, as "wrong"
 * makes it an alert unless `role` says otherwise.
 */
import { Component, computed, input } from '@angular/core';
import { IconComponent } from './icon.component';
import { Tone } from '@app/core/tone';
import { TONE_ICONS } from './tone-icons';

/** Something to know at this place, with room for the button that sees to it. */
@Component({
  selector: 'app-notice',
  imports: [IconComponent],
  template: `
    <app-icon [name]="icon()" />
    <div class="grow">
      @if (heading()) {
        <p class="strong">{{ heading() }}</p>
      }
      <ng-content />
    </div>
    <ng-content select="[appButton]" />
  `,
  host: { '[class]': 'tone()', '[attr.role]': 'role() ?? (tone() === "wrong" ? "alert" : null)' },
  styles: `
    :host {
      --link: var(--link-on-tint);

      display: flex;
      flex-wrap: wrap;
      align-items: center;
      gap: 12px;
      padding: 16px;
      border-radius: var(--r-card);
      background: var(--info-tint);
      font-size: var(--text-s);
    }
    /* with large text the button goes below the words */
    .grow {
      flex-basis: min(9rem, 100% - 1.375rem - 12px);
    }
    :host(.good) {
      background: var(--good-tint);
    }
    :host(.good) app-icon {
      color: var(--good);
    }
    :host(.care) {
      background: var(--care-tint);
    }
    :host(.care) app-icon {
      color: var(--care);
    }
    :host(.wrong) {
      background: var(--wrong-tint);
    }
    :host(.wrong) app-icon {
      color: var(--wrong);
    }
  `,
})
export class NoticeComponent {
  /**
   * A tone without a rule of its own in the styles keeps the info tint of the host.
   */
  readonly tone = input<Tone>('info');
  readonly heading = input<string>();
  /** "status" where the notice appears by itself, so that a screen reader tells it. */
  readonly role = input<string>();

  /**
   * Every tone needs an entry in `TONE_ICONS`, as there is no icon to fall back on here.
   */
  protected readonly icon = computed(() => TONE_ICONS[this.tone()]);
}

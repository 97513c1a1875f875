import { booleanAttribute, Component, input, model, output } from '@angular/core';
import { TranslatePipe } from '@ngx-translate/core';
import { Scheduler } from '@app/core/scheduler';
import { iosSplCharsConversion } from '@app/core/utils/string-util';
import { IconButtonComponent } from './icon-button.component';
import { IconComponent } from './icon.component';
import { LoadingComponent } from './loading.component';

const PAUSE = 300;

/** A search field. `value` follows each key, `settled` tells the text once the typing pauses or is confirmed. */
@Component({
  selector: 'app-search',
  imports: [IconButtonComponent, IconComponent, LoadingComponent, TranslatePipe],
  template: `
    @if (busy()) {
      <app-loading />
    } @else {
      <app-icon name="find" />
    }
    <input
      #field
      type="search"
      enterkeyhint="search"
      autocomplete="off"
      [value]="value()"
      [placeholder]="placeholder()"
      [attr.aria-label]="placeholder()"
      (input)="typed(plain(field.value))"
      (keyup.enter)="settle(value()); confirmed.emit()"
    />
    @if (value()) {
      <button appIconButton icon="close" [label]="'ui_clear' | translate" (click)="settle(''); field.focus()"></button>
    }
    <ng-content />
  `,
  host: { role: 'search', '[class.large]': 'large()' },
  styles: `
    :host {
      display: flex;
      flex: none;
      align-items: center;
      gap: 10px;
      min-block-size: 48px;
      margin: var(--search-margin, 0);
      padding-inline: 16px 6px;
      border-radius: var(--r-pill);
      background: var(--search-ground, var(--paper));
      box-shadow: var(--search-shadow, var(--shadow-card));
      color: var(--ink-3);
    }
    :host(.large) {
      min-block-size: 60px;
      border-radius: var(--r-card);
    }
    :host(:focus-within) {
      outline: 1.5px solid var(--ink);
      outline-offset: -1.5px;
    }
    input {
      flex: 1;
      align-self: stretch;
      min-inline-size: 0;
      padding: 0;
      border: 0;
      outline: none;
      appearance: none;
      background: none;
      color: var(--ink);
      font-size: var(--text-field);
      text-overflow: ellipsis;
    }
    ::placeholder {
      color: var(--ink-3);
      opacity: 1;
    }
  `,
})
export class SearchComponent {
  private readonly scheduler = new Scheduler();
  private pause: () => void = () => undefined;

  readonly value = model('');
  readonly placeholder = input.required<string>();
  readonly large = input(false, { transform: booleanAttribute });
  readonly busy = input(false);
  readonly settled = output<string>();
  /** Enter was pressed. */
  readonly confirmed = output();

  /** What is looked for was written with plain quotes. */
  protected readonly plain = iosSplCharsConversion;

  protected typed(text: string): void {
    this.value.set(text);
    this.pause();
    this.pause = this.scheduler.after(PAUSE, () => this.settled.emit(text));
  }

  protected settle(text: string): void {
    this.pause();
    this.value.set(text);
    this.settled.emit(text);
  }
}

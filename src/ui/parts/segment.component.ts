import { Component, input, model } from '@angular/core';
import { ChoiceControl } from '../forms/choice-control';
import { CountComponent } from './count.component';
import { ErrorLineComponent } from './error-line.component';

export interface SegmentOption<T> {
  value: T;
  label: string;
  count?: number;
  /** A second, smaller line. */
  detail?: string;
  disabled?: boolean;
}

let segments = 0;

/** Two to four views or kinds, one of them shown. */
@Component({
  selector: 'app-segment',
  imports: [CountComponent, ErrorLineComponent],
  template: `
    <div>
      @for (option of options(); track option.value) {
        <label [class.on]="option.value === value()" [class.detailed]="option.detail">
          <input
            type="radio"
            [name]="groupName"
            [disabled]="disabled() || option.disabled"
            [checked]="option.value === value()"
            (change)="value.set(option.value)"
          />
          {{ option.label }}
          <app-count [value]="option.count ?? 0" />
          @if (option.detail) {
            <small>{{ option.detail }}</small>
          }
        </label>
      }
    </div>
    <app-error-line [id]="shown.id" [text]="shown.text()" [announce]="shown.isAnnounced()" />
  `,
  host: {
    role: 'radiogroup',
    '[attr.aria-label]': 'label()',
    '[attr.aria-required]': 'required() || null',
    '[attr.aria-invalid]': '!!shown.text() || null',
    '[attr.aria-describedby]': 'shown.id',
  },
  styles: `
    :host {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: 6px;
    }
    div {
      display: flex;
      flex-wrap: wrap; /* long words take a second line, so that no choice is out of sight */
      padding: 4px;
      border-radius: 14px;
      background: color-mix(in srgb, var(--line) 70%, transparent);
    }
    label {
      display: flex;
      flex: 1 0 0;
      align-items: center;
      justify-content: center;
      gap: 6px;
      position: relative;
      min-inline-size: max-content;
      padding: 9px 6px;
      border-radius: 10px;
      color: var(--ink-2);
      font-size: var(--text-s);
      font-weight: 650;
      line-height: 1.4;
      transition: background var(--quick);
    }
    .detailed {
      flex-direction: column;
      gap: 0;
      min-inline-size: min-content;
      line-height: 1.25;
      text-align: center;
    }
    small {
      margin-block-start: 2px;
      font-size: var(--text-xs);
      font-weight: 500;
    }
    .on {
      background: var(--paper);
      box-shadow: inset 0 0 0 1px var(--edge);
      color: var(--ink);
    }
    label:has(:disabled) {
      opacity: 0.45;
    }
    label:has(:focus-visible) {
      outline: 2px solid var(--ink);
      outline-offset: -2px;
    }
    input {
      appearance: none;
      position: absolute;
      inset: -4px 0;
      margin: 0;
      outline: none;
    }
  `,
})
export class SegmentComponent<T> extends ChoiceControl {
  protected readonly groupName = `segment-${++segments}`;

  readonly options = input.required<readonly SegmentOption<T>[]>();
  readonly value = model.required<T>();
  readonly label = input<string>();
}

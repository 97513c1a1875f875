import { Component, input } from '@angular/core';

/** In a drawer that explains: a term, and what it means. */
@Component({
  selector: 'app-explained',
  template: `
    <h3 class="strong">{{ term() }}</h3>
    <p>{{ text() }}</p>
  `,
  styles: `
    :host {
      display: block;
    }
    h3 {
      margin: 0;
      font-size: inherit;
    }
  `,
})
export class ExplainedComponent {
  readonly term = input.required<string>();
  readonly text = input.required<string>();
}

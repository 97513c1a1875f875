import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, inject, input, linkedSignal, output } from '@angular/core';
import { FieldContext, FieldTree, SchemaPath } from '@angular/forms/signals';
import { TranslatePipe } from '@ngx-translate/core';
import { Country, countryNameOf } from '@app/core/records/country';
import { validateEmojiInput } from '@app/core/utils/string-util';
import { CacheService } from '@app/services/country/cache.service';
import { mandatory, noEmoji, rule, UNSUPPORTED } from '@app/ui/forms/rules';
import { FieldComponent } from '@app/ui/parts/field.component';
import { InputComponent } from '@app/ui/parts/input.component';
import { AppendTerritoryPipe, injectAppendTerritory } from '@app/ui/pipes/append-territory.pipe';
import { SuggestingFieldComponent } from './suggesting-field.component';

const UNKNOWN = 'register_invalidcountry';

/** The rules of a country's name, within the schema of a form. `isChosen` tells whether the text names the country in force. */
export function countrySchema(name: SchemaPath<string>, isChosen: (field: FieldContext<string>) => boolean): void {
  const appendTerritory = injectAppendTerritory();
  mandatory(name);
  rule(name, noEmoji);
  rule(name, (_, field) => !isChosen(field) && appendTerritory(UNKNOWN));
}

/**
 * A country, searched by name or code, or `fixed`. A pick writes its name into the field; the form decides whether it comes into
 * force. A name that is typed in full counts as picked when the field is left. What is put inside stands at the end of the box.
 */
@Component({
  selector: 'app-country-field',
  imports: [AppendTerritoryPipe, FieldComponent, InputComponent, NgTemplateOutlet, SuggestingFieldComponent, TranslatePipe],
  template: `
    @let words = label() ?? ('register_country' | appendTerritory | translate);
    <ng-template #end
      ><span><ng-content /></span
    ></ng-template>
    @if (fixed()) {
      <app-field [label]="words">
        <app-input [value]="name()().value()" [readonly]="true" />
        <ng-container [ngTemplateOutlet]="end" />
      </app-field>
    } @else {
      <app-suggesting-field
        [text]="name()"
        [label]="words"
        [suggestions]="suggestions()"
        [error]="problem() && (problem() | translate)"
        (picked)="pick($event)"
        (left)="pickTyped()"
      >
        <ng-container [ngTemplateOutlet]="end" />
      </app-suggesting-field>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    span {
      margin-inline-end: -10px;
      color: var(--accent);
    }
    span:empty {
      display: none;
    }
  `,
})
export class CountryFieldComponent {
  private readonly cache = inject(CacheService);
  private readonly appendTerritory = injectAppendTerritory();

  readonly name = input.required<FieldTree<string>>();
  /** The text names the country in force. */
  readonly chosen = input.required<boolean>();
  /** In place of "Country". */
  readonly label = input<string>();
  readonly fixed = input(false);
  readonly picked = output<Country>();

  private readonly text = computed(() => this.name()().value().trim());
  /** The form may still be deciding on a pick: then it isn't told a second time when the field is left, and isn't an error yet. */
  private readonly isPicked = linkedSignal({ source: this.text, computation: () => false });

  /** By name; those that begin with the text come first. */
  protected readonly suggestions = computed(() => {
    if (this.chosen()) return [];
    const { compare } = new Intl.Collator(document.documentElement.lang || undefined);
    const begins = (name: string) => Number(name.toUpperCase().startsWith(this.text().toUpperCase()));
    return this.cache
      .getCountryByName(this.text())
      .map((country) => ({ text: countryNameOf(country), flag: country.CtryCd, value: country }))
      .sort((a, b) => begins(b.text) - begins(a.text) || compare(a.text, b.text));
  });

  protected readonly problem = computed(() => {
    if (validateEmojiInput(this.text())) return UNSUPPORTED;
    return this.text() && !this.chosen() && !this.suggestions().length ? this.appendTerritory(UNKNOWN) : '';
  });

  protected pick(country: Country): void {
    this.name()().reset(countryNameOf(country));
    this.isPicked.set(true);
    this.picked.emit(country);
  }

  protected pickTyped(): void {
    if (this.isPicked()) return this.name()().reset();
    const named = this.cache.verifyCountryByName(this.text());
    if (named.length === 1 && !this.chosen()) this.pick(named[0]);
  }
}

/*
 * Shows one row for each place field that the country's rules don't hide, and turns typing,
 * picking and leaving into calls on the entry, which holds the form and the rules. Typing first
 * drops what the new text has made stale, then asks the reference data after a pause. All rows
 * share one search, and the field last typed in decides which row shows its suggestions, busy
 * state and problem. Picking or leaving ends that search before the entry acts and the parent is
 * told.
 */
import { Component, computed, inject, input, output, signal } from '@angular/core';
import { TranslateService } from '@ngx-translate/core';
import { LocObj } from '@app/core/records/rates';
import { latinDigits } from '@app/core/utils/string-util';
import { FieldComponent, FormField, InputComponent } from '@app/ui/forms/form-parts';
import { toError } from '@app/ui/forms/rules';
import { wordsOf } from '@app/ui/forms/shown-error';
import { PLACE_FIELDS, PlaceField, REFERENCE } from './place';
import { ReferenceData } from './place-check';
import { afterTyping, PlacePick, suggestionsOf } from './place-edits';
import { PlaceEntry } from './place-entry';
import { isLookedUp } from './place-rules.service';
import { SuggestingFieldComponent } from './suggesting-field.component';
import { Suggestions } from './suggestions';

/**
 * The postcode has no entry here because its label keys come from the country's rules.
 */
const LABELS = { city: 'newAddress_city', suburb: 'newAddress_suburb', state: 'newAddress_state', province: 'newAddress_province' };

/** The fields of a place that its country wants, as rows of the form around them. */
@Component({
  selector: 'app-place-fields',
  imports: [FieldComponent, FormField, InputComponent, SuggestingFieldComponent],
  template: `
    @for (row of rows(); track row.field) {
      @let field = row.field;
      @if (row.isLookedUp) {
        @let isTypedIn = typedIn() === field;
        <app-suggesting-field
          [text]="entry().fields[field]"
          [label]="row.label"
          [optional]="row.isOptional"
          [clean]="field === 'postCode' ? asPostcode : undefined"
          [suggestions]="isTypedIn ? suggestions() : []"
          [busy]="isTypedIn && search.busy()"
          [error]="isTypedIn ? typingProblem() : undefined"
          [good]="entry().use.showsTicks && entry().isGood(field) && (field === 'postCode' || !row.isOptional)"
          (typed)="lookUp(field, $event)"
          (picked)="pick($event)"
          (left)="leave(field)"
        />
      } @else {
        <app-field optional [label]="row.label">
          <app-input [formField]="entry().fields[field]" (input)="forgetStale(field)" (focusout)="leave(field)" />
        </app-field>
      }
    }
  `,
  styles: `
    :host {
      display: contents;
    }
  `,
})
export class PlaceFieldsComponent {
  private readonly reference = inject(ReferenceData);
  private readonly translate = inject(TranslateService);

  readonly entry = input.required<PlaceEntry>();
  /** A suggestion of this field has filled the form. */
  readonly picked = output<PlaceField>();
  /**
   * Emitted as soon as the check has been started, so its result may not be there yet.
   */
  readonly left = output<PlaceField>();

  protected readonly search = new Suggestions<LocObj>();
  /**
   * Undefined while no field owns the search, as after a pick or after leaving.
   */
  protected readonly typedIn = signal<PlaceField | undefined>(undefined);
  /** Japanese keyboards have a hyphen of their own too. */
  protected readonly asPostcode = (text: string) =>
    latinDigits(text)
      .replace(/[ー－−]/g, '-')
      .toUpperCase();

  /**
   * Empty until the entry has rules. A country that shows both postcode names gets one row with
   * both labels, joined by " / ". A mandatory state gets suggestions, while an optional one
   * becomes a plain input.
   */
  protected readonly rows = computed(() => {
    const rules = this.entry().rules();
    if (!rules) return [];
    return PLACE_FIELDS.filter((field) => rules.needs[field] !== 'hidden').map((field) => ({
      field,
      label: (field === 'postCode' ? rules.postcodeLabels : [LABELS[field]]).map((key) => this.translate.instant(key)).join(' / '),
      isOptional: rules.needs[field] === 'optional',
      isLookedUp: isLookedUp(field, rules),
    }));
  });

  protected readonly suggestions = computed(() => {
    const [field, found, rules] = [this.typedIn(), this.search.found(), this.entry().rules()];
    return field && found && rules ? suggestionsOf(field, found, rules, this.entry().use) : [];
  });

  /** What keeps the text from getting suggestions. */
  protected readonly typingProblem = computed(() => {
    const [field, found] = [this.typedIn(), this.search.found()];
    if (!field) return '';
    // A refused character comes before anything the search found, and is looked for in the field's
    // present value.
    const refused = this.entry().refusedIn(this.entry().fields[field]().value());
    // A failed search gives the server error, and an empty list the field's own label, such as
    // ulvo_errorMsgCity for a city. Without an answer, or with suggestions, there is nothing to
    // tell.
    const unanswered = found?.failed ? 'common_serverError' : found && !found.list.length && REFERENCE[field].unknown;
    return wordsOf(toError(refused ?? unanswered), this.translate);
  });

  protected lookUp(field: PlaceField, text: string): void {
    const entry = this.entry();
    const countryCd = entry.rules()?.countryCd;
    const { part, shortest } = REFERENCE[field];
    this.forgetStale(field);
    // Set before the early return below, so that a refused character can be reported even though
    // nothing is asked.
    this.typedIn.set(field);
    // Length counts spaces, hence the separate trim: three spaces are long enough for a state but
    // hold no text. "Te" is too short for a state, yet two letters do for a city. Clearing keeps
    // the results of an earlier text from standing beside this one.
    if (!countryCd || text.length < shortest || !text.trim() || entry.refusedIn(text)) return this.search.clear();
    // The field's name in the reference data becomes the key, so "Lon" in the city asks for {
    // city: 'Lon' } within the country.
    this.search.ask(text, entry.use.pause, () => this.reference.search(countryCd, { [part]: text }));
  }

  protected pick(pick: PlacePick): void {
    this.endSearch();
    // The entry gets the pick before the parent hears of it, so a listener doesn't act on the
    // place as it was before.
    this.entry().pick(pick);
    this.picked.emit(pick.field);
  }

  protected leave(field: PlaceField): void {
    this.endSearch();
    // Not awaited: leaving a field never holds up the user, and the outcome reaches the rows
    // through the entry.
    void this.entry().verify();
    this.left.emit(field);
  }

  /**
   * Runs for looked-up fields through lookUp and for free text on each input event. It passes on
   * the whole place, since typing in one field can outdate others: a state's code goes when its
   * name is typed over.
   */
  protected forgetStale(field: PlaceField): void {
    const { fields, rules } = this.entry();
    fields().value.update((place) => afterTyping(place, field, rules()));
  }

  /**
   * Both go together. Otherwise results found for one field could show up under the next one typed
   * in.
   */
  private endSearch(): void {
    this.typedIn.set(undefined);
    this.search.clear();
  }
}

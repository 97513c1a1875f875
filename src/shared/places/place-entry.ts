import { computed, inject, signal } from '@angular/core';
import { FieldTree, hidden, SchemaPathTree } from '@angular/forms/signals';
import { Latest } from '@app/core/latest';
import { FAILED, lookUp } from '@app/core/look-up';
import { AddressComponent } from '@app/core/records/map-address';
import { validateEmojiInput } from '@app/core/utils/string-util';
import { kindOfReply } from '@app/services/places/postal-location.service';
import { mandatory, Problem, rule } from '@app/ui/forms/rules';
import { refusedIn, validateInputEntry, withoutAccents } from './characters';
import { emptyPlace, Place, PLACE_FIELDS, PlaceField, placeOf, toLocObj } from './place';
import { Checked, PlaceCheck, ReferenceData, Source, Texts } from './place-check';
import { afterPick, PlacePick, withoutHidden } from './place-edits';
import { isLookedUp, Need, PlaceRules, PlaceRulesService, SettingFilter } from './place-rules.service';
import { PlaceUse } from './place-uses';
import { rearrangePELMOValidations } from './place-verdict';
import { postcodeToKeep } from './postcodes';

const isNoEmoji = (text: string) => !validateEmojiInput(text);

/** Gives the fields of a place their rules, within the schema of a form. */
export function placeSchema(place: SchemaPathTree<Place>, entry: () => PlaceEntry): void {
  for (const field of PLACE_FIELDS) {
    hidden(place[field], { when: () => entry().need(field) === 'hidden' });
    mandatory(place[field], { when: () => entry().need(field) === 'mandatory' });
    rule(place[field], () => entry().problemOf(field));
  }
}

/**
 * The postcode, city, suburb, state and province of a form: which of them the country wants, and what the reference data
 * says about them. `app-place-fields` shows it. Made where `inject` works:
 *
 *     readonly model = signal({ name: '', place: emptyPlace() });
 *     readonly fields = form(this.model, ({ place }) => placeSchema(place, () => this.place));
 *     readonly place: PlaceEntry = new PlaceEntry(this.fields.place, IN_ADDRESS);
 *
 * Before the form is checked and sent: `await place.verified()`.
 */
export class PlaceEntry {
  private readonly countries = inject(PlaceRulesService);
  private readonly reference = inject(ReferenceData);
  private readonly latestCountry = new Latest();

  private readonly countryRules = signal<PlaceRules | undefined>(undefined);
  private readonly characters = signal<RegExp | undefined>(undefined);
  private readonly lastChecked = signal<(Checked & { key: string }) | undefined>(undefined);
  private loading: Promise<unknown> = Promise.resolve();
  private run?: { key: string; ended: Promise<void> };

  /** Nothing until a country's rules have been read. */
  readonly rules = this.countryRules.asReadonly();

  private readonly texts = computed(() => Object.fromEntries(PLACE_FIELDS.map((field) => [field, this.textToVerify(field)])) as Texts);
  /** Tells one question from another, so that an answer counts only for the texts and the country that it was asked for. */
  private readonly key = computed(() => JSON.stringify([this.rules()?.countryCd, this.texts()]));
  private readonly checked = computed(() => (this.lastChecked()?.key === this.key() ? this.lastChecked() : undefined));
  private readonly verdict = computed(() => {
    const [checked, rules] = [this.checked(), this.rules()];
    return checked && rules && rearrangePELMOValidations(checked.outcomes, rules);
  });

  /** The service area of the place as it stands; empty when the backend has named none. */
  readonly serviceArea = computed(() => this.checked()?.serviceArea ?? '');

  constructor(
    readonly fields: FieldTree<Place>,
    readonly use: PlaceUse,
  ) {}

  /** Takes over a country's rules and leaves the texts alone. The fields show as soon as the phone has told which they are. */
  async setCountry(countryCd: string, applies?: SettingFilter): Promise<void> {
    const call = this.latestCountry.next();
    if (countryCd !== this.rules()?.countryCd) {
      this.countryRules.set(undefined);
      this.characters.set(undefined);
    }
    if (!countryCd) return;
    this.loading = Promise.all([
      this.countries.rulesOf(countryCd, applies).then((rules) => call.aborted || this.countryRules.set(rules)),
      lookUp(this.ownCharacters(countryCd)).then((own) => call.aborted || own === FAILED || this.characters.set(own ?? this.use.latin)),
    ]);
    await this.loading;
  }

  /** Replaces all texts, and forgets which fields have been left. */
  fill(place: Partial<Place> = {}): void {
    this.fields().reset({ ...emptyPlace(), ...place });
  }

  pick(pick: PlacePick): void {
    this.fields().value.update((place) => afterPick(place, pick, this.rules()?.formats ?? []));
    for (const field of PLACE_FIELDS) if (this.fields[field]().value() === pick.place[field]) this.fields[field]().reset();
    void this.verify('suggestion');
  }

  /** Fills in what a map has found; where the reference data confirms it, in the reference data's words. */
  async fillFromMap({ postalCode, cityName, suburbanName }: AddressComponent): Promise<void> {
    await this.loading;
    const rules = this.rules();
    const found = withoutHidden({ ...emptyPlace(), postCode: postalCode, city: cityName, suburb: suburbanName }, rules);
    const isReadable = !PLACE_FIELDS.some((field) => this.refusedIn(found[field]));
    const reply = rules && isReadable ? await this.reference.validate(rules.countryCd, { city: cityName, postalCode }) : null;
    if (!reply || kindOfReply(reply) !== 'confirmed') return this.fill(found);

    const known = placeOf(toLocObj(reply));
    const postCode = known.postCode ? postcodeToKeep(postalCode, postalCode, rules?.formats ?? []) : postalCode;
    this.fill(withoutHidden({ ...known, postCode, city: known.city || cityName, suburb: known.suburb || suburbanName }, rules));
  }

  need(field: PlaceField): Need {
    return this.rules()?.needs[field] ?? 'hidden';
  }

  /** The reference data knows "Liège" as "Liege". Until the country's characters are known, only emojis are refused. */
  refusedIn(text: string): Problem | undefined {
    const allowed = this.characters();
    if (!allowed) return refusedIn(text, isNoEmoji);
    return refusedIn(text, (character) =>
      [character, withoutAccents(character)].some((each) => each === "'" || validateInputEntry(each, allowed)),
    );
  }

  isGood(field: PlaceField): boolean {
    return !!this.verdict()?.good.includes(field);
  }

  problemOf(field: PlaceField): Problem | undefined {
    const refused = this.refusedCharacters(field);
    if (refused) return refused;
    const problem = this.verdict()?.problem;
    if (problem?.field !== field) return undefined;
    return { label: problem.label, params: { postalCode: this.use.formatsFor(this.texts().postCode, this.rules()?.formats ?? []) } };
  }

  /** Checks the texts against the reference data, unless that has been done. What went unanswered is asked again. */
  async verify(source: Source = 'typed'): Promise<void> {
    await this.loading;
    const rules = this.rules();
    const isHeldUp = this.use.waitsForMissing && this.missing().some((field) => this.fields[field]().touched());
    if (!rules || isHeldUp) return;
    if (this.run?.key !== this.key()) this.run = { key: this.key(), ended: this.check(rules, source) };
    await this.run.ended;
  }

  /** Ends when the form knows all that is wrong with the place, also if somebody types meanwhile. */
  async verified(): Promise<void> {
    await this.loading;
    let key: string | undefined;
    while (key !== this.key() && !this.missing().length) {
      key = this.key();
      await this.verify();
    }
  }

  private async check(rules: PlaceRules, source: Source): Promise<void> {
    const key = this.key();
    const checked = await new PlaceCheck(this.reference, rules, this.use, source).run(this.texts());
    const isCurrent = key === this.key();
    if (this.run?.key === key) this.run = undefined;
    if (!isCurrent) return;

    this.fields().value.update((place) => ({ ...place, ...checked.known }));
    this.lastChecked.set({ ...checked, key: this.key() });
    if (checked.isComplete) this.run = { key: this.key(), ended: Promise.resolve() };

    // a field shows its message once it counts as left, and this one may have been filled by a suggestion
    const wrong = this.verdict()?.problem?.field;
    if (wrong) this.fields[wrong]().markAsTouched();
    if (Object.values(checked.outcomes).includes('postcodeMissing')) this.fields.postCode().markAsTouched();
  }

  private async ownCharacters(countryCd: string): Promise<RegExp | undefined> {
    return this.use.scriptOf === 'user' ? this.countries.usersCharacters() : this.countries.charactersOf(countryCd);
  }

  private missing(): PlaceField[] {
    return PLACE_FIELDS.filter((field) => this.need(field) === 'mandatory' && !this.fields[field]().value().trim());
  }

  private textToVerify(field: PlaceField): string {
    return this.need(field) === 'hidden' || this.refusedCharacters(field) ? '' : this.fields[field]().value().trim();
  }

  /** Nobody can be blamed for letters that a suggestion, a map or the address book has filled in. */
  private refusedCharacters(field: PlaceField): Problem | undefined {
    const [text, rules] = [this.fields[field]().value(), this.rules()];
    if (!this.fields[field]().dirty()) return undefined;
    const isLeftToReference = !this.use.refusesOtherCharacters && rules && isLookedUp(field, rules);
    return isLeftToReference ? refusedIn(text, isNoEmoji) : this.refusedIn(text);
  }
}

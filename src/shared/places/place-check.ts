import { inject, Injectable } from '@angular/core';
import { FAILED, lookUp, patiently } from '@app/core/look-up';
import { LocObj } from '@app/core/records/rates';
import { PostalPlace } from '@app/services/backend/reference-operations.service';
import { kindOfReply, PostalLocationReply, PostalLocationService } from '@app/services/places/postal-location.service';
import { UlvoService } from '@app/services/places/ulvo.service';
import { spellingsOf, withoutAccents } from './characters';
import { CODES, Place, PLACE_FIELDS, PlaceField, placeOf, postalPlace, REFERENCE, toLocObj } from './place';
import { Facts, Outcome, outcomeIn } from './place-outcomes';
import { isLookedUp, PlaceRules } from './place-rules.service';
import { PlaceUse } from './place-uses';
import { hasFormat, spacedLike } from './postcodes';

export type Texts = Record<PlaceField, string>;

/** Texts from a suggestion come from the reference data, and needn't be searched for again. */
export type Source = 'typed' | 'suggestion';

export interface Checked {
  /** What the reference data writes otherwise: a postcode with its blanks, and a state whose code was typed. */
  known: Partial<Place>;
  outcomes: Record<PlaceField, Outcome>;
  /** Each question got its answer; otherwise the place has to be checked again. */
  isComplete: boolean;
  /** Empty when the backend named none. */
  serviceArea: string;
}

/** The two questions that the reference data answers. */
@Injectable({ providedIn: 'root' })
export class ReferenceData {
  private readonly locations = inject(PostalLocationService);
  private readonly ulvo = inject(UlvoService);

  async search(countryCd: string, parts: PostalPlace): Promise<LocObj[]> {
    const [[part, text], ...others] = Object.entries<string>({ ...parts });
    for (const spelling of others.length ? [text] : spellingsOf(text)) {
      const reply = await this.ulvo.getPostalLocationV2Pelmo(postalPlace(countryCd, { ...parts, [part]: spelling }));
      if (reply.postalLocationList?.length) return reply.postalLocationList.map(toLocObj);
    }
    return [];
  }

  validate(countryCd: string, parts: PostalPlace): Promise<PostalLocationReply | null> {
    return this.locations.validatePostalLocation(postalPlace(countryCd, parts));
  }
}

/** The values that take part in the check of one field; an empty one doesn't. */
interface Values {
  postCode: string;
  city: string;
  suburb: string;
  region: string;
}

/**
 * One verification of a place. Each field is first searched for by itself, then sent with its neighbours, and a table turns
 * the reply into its outcome. A question that several fields have is asked once.
 */
export class PlaceCheck {
  private readonly searches = new Map<string, Promise<LocObj[]>>();
  private readonly validations = new Map<string, Promise<PostalLocationReply | null>>();
  private readonly serviceAreas: Partial<Record<PlaceField, string>> = {};

  constructor(
    private readonly reference: Pick<ReferenceData, 'search' | 'validate'>,
    private readonly rules: PlaceRules,
    private readonly use: PlaceUse,
    private readonly source: Source,
  ) {}

  /** Takes the trimmed texts, with an empty one for each field that is hidden or has characters that it mustn't. */
  async run(typed: Texts): Promise<Checked> {
    const [postCode, ...regions] = await Promise.all([
      this.spaced(typed.postCode),
      ...(['state', 'province'] as const).map((field) => this.regionOf(field, typed[field])),
    ]);
    const known = regions.reduce((all, region) => ({ ...all, ...region }), postCode ? { postCode } : {});
    const texts = { ...typed, ...known };
    const checks = await Promise.all(PLACE_FIELDS.map((field) => lookUp(this.check(field, texts))));
    // without an answer to a search, nothing speaks against the text
    const outcomes = checks.map((outcome) => (outcome === FAILED ? 'undecided' : outcome));
    return {
      known,
      outcomes: Object.fromEntries(PLACE_FIELDS.map((field, index) => [field, outcomes[index]])) as Checked['outcomes'],
      isComplete: !checks.includes(FAILED) && !checks.includes('failed'),
      serviceArea: PLACE_FIELDS.map((field) => this.serviceAreas[field]).find(Boolean) ?? '',
    };
  }

  private async spaced(postalCode: string): Promise<string> {
    if (postalCode.length < REFERENCE.postCode.shortest) return postalCode;
    const known = (await this.search({ postalCode }).catch(() => [])).map(({ zip }) => zip);
    return spacedLike(postalCode, known, this.rules.formats);
  }

  /** "NY" is New York. */
  private async regionOf(field: 'state' | 'province', text: string): Promise<Partial<Place>> {
    if (this.source === 'suggestion' || !isLookedUp(field, this.rules) || !/^[A-Z]{2,3}$/i.test(text)) return {};
    const found = await this.search({ stateOrProvinceCode: text }).catch(() => []);
    const region = found.find(({ cDivCd }) => cDivCd.toUpperCase() === text.toUpperCase());
    return region?.cDivNm ? { [field]: region.cDivNm, [CODES[field]]: region.cDivCd } : {};
  }

  private async check(field: PlaceField, texts: Texts): Promise<Outcome> {
    const text = texts[field];
    if (!text || !isLookedUp(field, this.rules)) return 'undecided';
    if (text.length < REFERENCE[field].shortest) return 'unknown';
    if (field === 'postCode' && !hasFormat(text, this.rules.formats)) return 'format';

    const all = this.valuesFor(field, texts);
    const values = this.source === 'suggestion' ? all : await this.listed(field, text, all);
    const table = this.use.outcomes[field];
    if (!values) return outcomeIn(table, { ...this.facts(all, null), reply: 'unlisted' });

    const withoutRegion = field === 'suburb' && !this.use.verifiesSuburbWithRegion;
    const reply = await this.validate(withoutRegion ? { ...values, region: '' } : values);
    this.serviceAreas[field] = reply?.srvACd;
    return outcomeIn(table, this.facts(values, reply));
  }

  private valuesFor(field: PlaceField, texts: Texts): Values {
    const valueOf = (other: PlaceField) => (texts[other].length >= REFERENCE[other].shortest ? texts[other] : '');
    const region = valueOf('state') || valueOf('province');
    const all = { postCode: valueOf('postCode'), city: valueOf('city'), suburb: valueOf('suburb'), region };
    const neededRegion = this.needsRegion() ? region : '';
    return {
      postCode: { ...all, suburb: '', region: neededRegion },
      city: { ...all, region: neededRegion },
      suburb: { ...all, postCode: '' },
      state: { ...all, region: texts.state },
      province: { ...all, region: texts.province },
    }[field];
  }

  /** The values to go on with; nothing when the reference data doesn't know the field's text. */
  private async listed(field: PlaceField, text: string, values: Values): Promise<Values | undefined> {
    const plain = (name: string) => withoutAccents(name).toUpperCase();
    const isNamed = (found: LocObj) => plain(placeOf(found)[field]) === plain(text);
    const found = await this.search({ [REFERENCE[field].part]: text });
    if (!found.length) return undefined;
    if (field === 'postCode' || found.some(isNamed)) return values;
    if (field !== 'city') return undefined;
    // a long list may have been cut off before the city
    const narrowed = await this.search(partsOf(values));
    return narrowed.some(isNamed) ? values : { city: text, postCode: '', suburb: '', region: '' };
  }

  private facts({ postCode, city, suburb, region }: Values, reply: PostalLocationReply | null): Facts {
    const { needs, formats } = this.rules;
    const kind = kindOfReply(reply);
    const isWrong = (part: keyof PostalPlace) => kind === 'rejected' && (!!reply?.validPL || !!reply?.rejected?.includes(part));
    return {
      reply: kind,
      needsRegion: this.needsRegion(),
      needsPostcode: needs.postCode === 'mandatory',
      by: (['postCode', 'suburb'] as const).find((field) => needs[field] !== 'hidden') ?? 'none',
      postcode: !!postCode,
      city: !!city,
      suburb: !!suburb,
      region: !!region,
      wrongPostcode: !!postCode && isWrong('postalCode'),
      wrongCity: !!city && isWrong('city'),
      wrongSuburb: !!suburb && isWrong('cityDistrict'),
      wrongRegion: !!region && isWrong('stateOrProvinceName'),
      fullPostcodeInReply: hasFormat(postCode, formats, reply?.postalCode?.length ?? 0),
    };
  }

  private needsRegion(): boolean {
    return [this.rules.needs.state, this.rules.needs.province].includes('mandatory');
  }

  private search(parts: PostalPlace): Promise<LocObj[]> {
    return once(this.searches, parts, () => patiently(() => this.reference.search(this.rules.countryCd, parts)));
  }

  private validate(values: Values): Promise<PostalLocationReply | null> {
    const parts = partsOf(values);
    return once(this.validations, parts, () => this.reference.validate(this.rules.countryCd, parts));
  }
}

function partsOf({ postCode, city, suburb, region }: Values): PostalPlace {
  return { city, cityDistrict: suburb, postalCode: postCode, stateOrProvinceName: region };
}

function once<T>(asked: Map<string, T>, parts: PostalPlace, ask: () => T): T {
  const key = JSON.stringify(parts);
  const answer = asked.get(key) ?? ask();
  asked.set(key, answer);
  return answer;
}

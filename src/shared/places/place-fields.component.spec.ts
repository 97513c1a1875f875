/*
 * Mounts the place fields in a small host form and drives them by typing, keys and leaving, then
 * reads the model, the suggestions and the errors. Reference data is synced before the host is
 * created, and the country is set before a test touches a field, because no row shows until the
 * country's rules are there. Where timing or failure matters, the search of ReferenceData is spied
 * on so that the test decides when and how it answers. Expectations after typing are mostly
 * polled, since answers arrive asynchronously.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { form } from '@angular/forms/signals';
import { LocObj } from '@app/core/records/rates';
import { fieldsOn, syncPlaces } from '@app/testing/places';
import { annsPhone } from '@app/testing/signed-in';
import { emptyPlace, toLocObj } from './place';
import { ReferenceData } from './place-check';
import { PlaceEntry, placeSchema } from './place-entry';
import { PlaceFieldsComponent } from './place-fields.component';
import { IN_ADDRESS } from './place-uses';

const [CITY, STATE] = ['newAddress_city', 'newAddress_state'];

@Component({ imports: [PlaceFieldsComponent], template: `<app-place-fields [entry]="place" />` })
class Address {
  /**
   * The order of these three matters: the form needs the model, and the entry needs the form. The
   * schema needs the entry in turn, so it gets a function that reads it later. A pause of 0
   * replaces the 1000 ms of IN_ADDRESS, which each look-up would otherwise wait for.
   */
  readonly model = signal(emptyPlace());
  readonly fields = form(this.model, (place) => placeSchema(place, () => this.place));
  readonly place: PlaceEntry = new PlaceEntry(this.fields, { ...IN_ADDRESS, pause: 0 });
}

async function addressIn(countryCd: string) {
  await annsPhone();
  await syncPlaces();
  const fixture = TestBed.createComponent(Address);
  await fixture.componentInstance.place.setCountry(countryCd);
  return { ...fixture.componentInstance, ...fieldsOn(fixture.nativeElement), fixture };
}

describe('the fields of a place in an address', () => {
  it('offers each state once, and takes one by keyboard with its code, which goes when it is typed over', async () => {
    const address = await addressIn('US');
    // Three letters are the shortest text that is asked about for a state. The second text
    // replaces the first, so nothing found for "Mas" may remain in the list.
    await address.type(STATE, 'Mas');
    await address.type(STATE, 'Tex');
    await expect.poll(address.suggestions).toEqual(['Texas TX']);
    for (const key of ['ArrowDown', 'Enter']) address.input(STATE).dispatchEvent(new KeyboardEvent('keydown', { key, bubbles: true }));
    expect(address.model()).toMatchObject({ state: 'Texas', stateCd: 'TX', city: '' });

    await address.fixture.whenStable();
    // The field is neither left nor picked from here, so the code can only go through the typing
    // itself.
    await address.type(STATE, 'Ohio');
    expect(address.model().stateCd).toBe('');
  });

  it('shows the suggestions for the last text, however late the first ones come', async () => {
    const address = await addressIn('GB');
    const late = Promise.withResolvers<LocObj[]>();
    const search = vi.spyOn(TestBed.inject(ReferenceData), 'search').mockReturnValueOnce(late.promise);
    await address.type(CITY, 'Li');
    // The first search must have taken the mocked promise before the next text is typed. Otherwise
    // "Lon" could be the call that gets it, and the test would prove nothing.
    await vi.waitUntil(() => search.mock.calls.length);
    await address.type(CITY, 'Lon');
    await expect.poll(address.suggestions).toContain('London Westminster SW1A 1AA');

    late.resolve([toLocObj({ city: 'Liverpool' })]);
    await late.promise;
    await address.fixture.whenStable();
    // Checked once and without polling, after the late answer has had its chance to replace the
    // list.
    expect(address.suggestions()).toContain('London Westminster SW1A 1AA');
  });

  it('tells of a failed look-up, and asks again with the next key', async () => {
    const address = await addressIn('BE');
    // Both rejections must be used up before "Ghe" can get its list, as later calls reach the real
    // search again. The longer timeout below leaves room for more than one attempt before the
    // message shows.
    vi.spyOn(TestBed.inject(ReferenceData), 'search')
      .mockRejectedValueOnce(new Error('offline'))
      .mockRejectedValueOnce(new Error('offline'));
    await address.type(CITY, 'Gh');
    await expect.poll(address.errors, { timeout: 5000 }).toEqual(['common_serverError']);
    await address.type(CITY, 'Ghe');
    await expect.poll(address.suggestions).toEqual(['Ghent 9000']);
    expect(address.errors()).toEqual([]);
  });

  it('checks a place again that could not be looked up', async () => {
    const { place } = await addressIn('BE');
    const search = vi.spyOn(TestBed.inject(ReferenceData), 'search').mockRejectedValue(new Error('offline'));
    place.fill({ postCode: '1000', city: 'Nowhere' });
    await place.verified();
    expect(place.fields().valid()).toBe(true);

    // The place stays as it was filled, so only a fresh check can turn it invalid: a failed one
    // must not be remembered as an answer.
    search.mockRestore();
    await place.verified();
    expect(place.fields().valid()).toBe(false);
  });

  it('takes accents, and whatever letters were filled in, but names the others that are typed', async () => {
    const address = await addressIn('IT');
    const { place, fields } = address;
    place.fill({ postCode: '20121', city: 'Milán', province: 'Forlì & Cesena' });
    await place.verified();
    expect(place.fields().valid()).toBe(true);

    // The same "&" passed above because it was filled in. Typed, it is the only character named,
    // although the text has an apostrophe and a space too.
    await address.type('newAddress_province', "L'Aquila &");
    address.leave();
    await expect.poll(address.errors).toEqual(['field_refusedCharacters']);
    expect(fields.province().errors()).toMatchObject([{ params: { characters: '&' } }]);
  });

  it.each([
    ['a city with its umlaut', 'DE', CITY, 'München', 'Munich 80331'],
    ['a city that the reference data spells otherwise', 'BE', CITY, 'Liège', 'Liege 4000'],
  ])('offers %s', async (_, countryCd, field, text, suggestion) => {
    const address = await addressIn(countryCd);
    await address.type(field, text);
    await expect.poll(address.suggestions).toContain(suggestion);
  });

  it('reads the code of a state', async () => {
    const address = await addressIn('US');
    // Two letters are too few for a look-up of states, so name and code come from the check that
    // starts when the field is left.
    await address.type(STATE, 'ny');
    address.leave();
    await vi.waitFor(() => expect(address.model()).toMatchObject({ state: 'New York', stateCd: 'NY' }));
  });
});

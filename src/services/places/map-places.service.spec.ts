import { TestBed } from '@angular/core/testing';
import { provideTestDevice } from '@app/testing/device';
import { MapPlacesService } from './map-places.service';

it('takes the key in quotes, and places whose numbers are texts or the other way round', async () => {
  const place = { latlng: { lat: '50.7372', lng: 7.0981 }, addressComponents: { streetNumber: 7, postCode: 53111 } };
  const replies = ['"a-key"\n', JSON.stringify([place])];
  vi.stubGlobal('fetch', async () => new Response(replies.shift()));
  TestBed.configureTestingModule({ providers: [provideTestDevice()] });
  const places = TestBed.inject(MapPlacesService);

  expect(await places.mapKey()).toBe('a-key');
  expect(await places.geocode('Bonn')).toEqual([
    { latlng: { lat: 50.7372, lng: 7.0981 }, addressComponents: { streetNumber: '7', postCode: '53111' } },
  ]);
});

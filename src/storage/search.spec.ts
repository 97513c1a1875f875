/*
 * Runs the patterns from `containing` through GLOB in the test database, so what counts is what
 * SQLite matches, not how a pattern is written.
 */
import { TestBed } from '@angular/core/testing';
import { provideTestDatabase } from '@app/testing/database';
import { Database } from './database';
import { containing } from './search';

describe('searching the database', () => {
  it.each([
    ['LIÈGE', 'Rue de Liège 5'],
    ['αθήνα', 'ΑΘΉΝΑ'],
    ['Mérida', 'CENTRO, MERIDA'],
    ['lodz', 'Łódź 90-001'],
    ['[b]^*_%?', 'Dock [B]^*1 or 2?'],
  ])('finds by "%s" "%s", and nothing else', async (text, line) => {
    TestBed.configureTestingModule({ providers: [provideTestDatabase()] });
    // `?1` is used twice: one pattern meets its own line and "Dock B 5".
    const query = 'SELECT ?2 GLOB ?1 AS own, ?3 GLOB ?1 AS other';

    expect(await TestBed.inject(Database).first(query, [containing(text), line, 'Dock B 5'])).toEqual({ own: 1, other: 0 });
  });
});

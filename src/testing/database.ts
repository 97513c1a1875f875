import { ValueProvider } from '@angular/core';
import initSqlite from '@sqlite.org/sqlite-wasm';
import { OPEN_CONNECTION } from '@app/storage/database';
import { DatabaseEngine } from '@app/storage/database.engine';

const sqlite = initSqlite();

/** Gives each test an empty database of its own, in memory. */
export function provideTestDatabase(): ValueProvider {
  return {
    provide: OPEN_CONNECTION,
    useValue: async () => {
      const { oo1 } = await sqlite;
      return new DatabaseEngine(await sqlite, new oo1.DB(':memory:'));
    },
  };
}

/** A database of the browser's own, with tables of values under keys. It is opened at once, beside all else that the app begins with. */
export class BrowserDatabase<Table extends string> {
  private opened?: Promise<IDBDatabase>;
  /** Of the reads that begin together: opening a transaction takes longer than a read. */
  private reading?: IDBTransaction;

  constructor(
    private readonly name: string,
    private readonly tables: readonly Table[],
  ) {
    this.open().catch(() => undefined); // the first use tries anew
  }

  async read<T>(table: Table, key: string): Promise<T | undefined> {
    const database = await this.open();
    this.reading ??= database.transaction(this.tables);
    queueMicrotask(() => (this.reading = undefined));
    return answer(this.reading.objectStore(table).get(key) as IDBRequest<T | undefined>);
  }

  /** Ends when the change is safely stored. */
  async change(table: Table, work: (store: IDBObjectStore) => void): Promise<void> {
    const transaction = (await this.open()).transaction(table, 'readwrite');
    return new Promise((resolve, reject) => {
      transaction.oncomplete = () => resolve();
      transaction.onabort = () => reject(transaction.error ?? new Error('The change was not stored'));
      work(transaction.objectStore(table));
    });
  }

  private open(): Promise<IDBDatabase> {
    return (this.opened ??= this.connect());
  }

  /** After a failure, or when the browser has closed the connection, the next use tries anew. */
  private async connect(): Promise<IDBDatabase> {
    const request = indexedDB.open(this.name, 1);
    request.onupgradeneeded = () => this.tables.forEach((table) => request.result.createObjectStore(table));
    try {
      const database = await answer(request);
      database.onclose = () => (this.opened = undefined);
      return database;
    } catch (error) {
      this.opened = undefined;
      throw error;
    }
  }
}

function answer<T>(request: IDBRequest<T>): Promise<T> {
  return new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error ?? new Error('The browser gave no answer'));
  });
}

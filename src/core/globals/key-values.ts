/** What outlives a run. The device keeps it; requests complete in the order in which they were made. */
export abstract class KeyValues {
  abstract get<T>(key: string): Promise<T | undefined>;
  abstract set(key: string, value: unknown): Promise<void>;
  abstract remove(key: string): Promise<void>;
}

/** The same, where nobody can read it from the device's files. */
export abstract class SecretKeyValues extends KeyValues {}

import { KeyValueStore } from './key-value-store';
import { ValueStore } from './value-store';

describe('stored values', () => {
  it('come back as the kind they were, after a restart too', async () => {
    const values = { text: 'true', empty: '', number: 52, zero: 0, flag: false, record: { name: 'Ana', list: [1, null] } };
    const store = new KeyValueStore();
    await Promise.all(Object.entries(values).map(([key, value]) => store.set(key, value)));
    await store.set('unset', undefined);

    const restarted = new KeyValueStore();
    for (const [key, value] of Object.entries(values)) expect(await restarted.get(key)).toEqual(value);
    expect(await restarted.get('unset')).toBeUndefined();
    expect(await restarted.get('never written')).toBeUndefined();
  });

  it('are read and written in the order asked, as they were when asked, however long each takes and whichever fails', async () => {
    const shelf = new Map<string, string>();
    const delays = [20, 1, 10];
    const store = new ValueStore({
      read: async (key) => shelf.get(key),
      write: async (key, text) => {
        await new Promise((resolve) => setTimeout(resolve, delays.shift()));
        if (text === '"too much"') throw new Error('full');
        shelf.set(key, text);
      },
      remove: async (key) => void shelf.delete(key),
      clear: async () => shelf.clear(),
    });
    const user = { name: 'first' };

    void store.set('user', user);
    user.name = 'changed later';
    const afterFirst = store.get('user');
    const refused = expect(store.set('user', 'too much')).rejects.toThrow('full');
    void store.set('user', 'last');

    expect(await afterFirst).toEqual({ name: 'first' });
    await refused;
    expect(await store.get('user')).toBe('last');
  });

  it('count as absent when they are broken, and are not written to the log', async () => {
    const log = vi.spyOn(console, 'error').mockReturnValue(undefined);
    localStorage.setItem('CapacitorStorage.APP_USER', '{"userEmail":"ana@example.com",');

    expect(await new KeyValueStore().get('APP_USER')).toBeUndefined();

    expect(log.mock.calls.join()).toContain('APP_USER');
    expect(log.mock.calls.join()).not.toContain('ana@example.com');
  });
});

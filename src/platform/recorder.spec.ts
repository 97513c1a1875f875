/*
 * Connects a kit that refuses one kind of entry, then checks what the recorder passes on, keeps
 * and prints.
 */
import { Recorder } from './recorder';

describe('recorder', () => {
  it('passes everything to the connected kit, tells its refusal, and shows no values', async () => {
    const shown = vi.spyOn(console, 'debug').mockReturnValue(undefined);
    const recorder = new Recorder();
    const passed: unknown[] = [];
    recorder.connect(async (entry) => {
      passed.push(entry);
      if (entry.kind === 'survey-start') throw new Error('code 10035');
    });
    const action = { kind: 'action', name: 'Edit Email', context: { 'vomo.error.msg': 'ana@example.com is taken' } } as const;

    await recorder.record(action);
    // The kit's error has to reach whoever called `record`.
    await expect(recorder.record({ kind: 'survey-start', token: 'secret' })).rejects.toThrow('10035');

    // The refused entry counts too, since the kit notes it before it throws.
    expect(passed).toHaveLength(2);
    expect(recorder.entries('action')).toEqual([action]);
    expect(shown.mock.calls.join()).toContain('Edit Email');
    // Neither context values nor the token may be printed.
    expect(shown.mock.calls.join()).not.toMatch(/ana@example|secret/);
  });
});

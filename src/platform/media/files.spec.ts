/*
 * Checks that Files removes what it kept on a phone once the logout event is published. The mocked
 * filesystem merely records paths in `kept`.
 */
import { TestBed } from '@angular/core/testing';
import { Capacitor } from '@capacitor/core';
import { EVENT_LOGOUT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Files } from './files';

/**
 * Hoisted because vi.mock is moved above the imports, and its factory needs this set.
 */
const kept = vi.hoisted(() => new Set<string>());

vi.mock('@capacitor/filesystem', () => ({
  Directory: { Data: 'DATA' },
  Filesystem: {
    writeFile: async ({ path }: { path: string }) => ({ uri: kept.add(path) && `file:///data/${path}` }),
    rmdir: async ({ path }: { path: string }) => kept.forEach((file) => file.startsWith(`${path}/`) && kept.delete(file)),
  },
}));

it('a phone keeps labels and proofs of delivery until the user signs out', async () => {
  vi.spyOn(Capacitor, 'isNativePlatform').mockReturnValue(true);
  await TestBed.inject(Files).keepPicture('proof.png', new Blob(['…']));
  expect(kept.size).toBe(1);

  TestBed.inject(Events).publish(EVENT_LOGOUT);
  // Publishing doesn't wait for the removal, which runs asynchronously, so the check is repeated
  // until it holds.
  await vi.waitFor(() => expect(kept.size).toBe(0));
});

/*
 * Plays the end and restart of the app on one phone. `phone` holds the storage, and each call of
 * the function it returns sets up a new app over it, with new services and no open page. A test
 * fills a page, sends a pause, resume or logout, starts again and asks with `take` what comes
 * back. Writing runs on after the pause, so a test has to let it go ahead before it starts the app
 * again.
 */
import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { EVENT_LOGOUT } from '@app/core/constants/channels';
import { Events } from '@app/core/events';
import { Globals } from '@app/core/globals/globals';
import { FormStore } from '@app/platform/stores/form-store';
import { ValueStore } from '@app/platform/stores/value-store';
import { setClock } from '@app/testing/clock';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { AlertUtil } from '../alert/alert.service';
import { injectKeptForm, KeptForms } from './kept-forms';

@Component({ template: '' })
class QuotePage {
  readonly place = signal('');
  subject = '';
  /**
   * An empty place counts as no entries, so nothing is kept of an untouched form. The subject is
   * read anew for each key, so `take` has to set it before it asks.
   */
  readonly giveBack = injectKeptForm<string>('getaquote', () => this.place() || undefined, { subject: () => this.subject });

  async take(subject = ''): Promise<string | undefined> {
    this.subject = subject;
    await this.giveBack((place) => this.place.set(place));
    return this.place() || undefined;
  }
}

/** A phone, as the function that starts the app on it: the first time, and again after the phone has ended it. */
function phone() {
  // Texts and store outlive each start, as a phone's storage does; the services of the app go with
  // the testing module.
  const texts = new Map<string, string>();
  const store = new ValueStore({
    read: async (key: string) => texts.get(key),
    write: async (key: string, text: string) => void texts.set(key, text),
    remove: async (key: string) => void texts.delete(key),
    clear: async () => texts.clear(),
  });
  return (userId = 'ann') => {
    TestBed.resetTestingModule();
    const device = new TestDevice();
    const showAlertToast = vi.fn();
    TestBed.configureTestingModule({
      providers: [provideTestDevice(device), { provide: FormStore, useValue: store }, { provide: AlertUtil, useValue: { showAlertToast } }],
    });
    TestBed.inject(Globals).setUser({ userId, userCountryCd: 'BE' });
    const open = () => TestBed.createComponent(QuotePage).componentInstance;
    return { device, open, showAlertToast };
  };
}

describe('a form that is open when the phone ends the app', () => {
  it('gets its entries back once, and says so', async () => {
    const start = phone();
    const before = start();
    before.open().place.set('Ghent');
    before.device.app.pause();
    // `keep` waits once for the entries before it hands them to the store. This lets it get that
    // far while the old app still stands.
    await Promise.resolve();

    const after = start();
    expect(await after.open().take()).toBe('Ghent');
    expect(after.showAlertToast).toHaveBeenCalledExactlyOnceWith('ui_entriesKept');
    expect(await after.open().take()).toBeUndefined();
  });

  it('gets them back after the user has entered something for another purpose, which is kept as well', async () => {
    const start = phone();
    const before = start();
    before.open().place.set('Ghent');
    before.device.app.pause();

    await Promise.resolve();
    const { device, open } = start();
    const other = open();
    expect(await other.take('other')).toBeUndefined();
    device.app.pause();
    // The resume removes just what this run has kept. Ghent was kept by the run before, under a
    // key without a subject, and stays.
    device.app.resume();
    other.place.set('Antwerp');
    device.app.pause();
    await new Promise((resolve) => setTimeout(resolve)); // until all is written
    expect(await start().open().take()).toBe('Ghent');
    expect(await start().open().take('other')).toBe('Antwerp');
  });

  it.each<[string, (before: ReturnType<ReturnType<typeof phone>>) => unknown, string?]>([
    ['the user came back to it first, and may have sent it', ({ device }) => device.app.resume()],
    ['the user was signed out', () => TestBed.inject(Events).publish(EVENT_LOGOUT)],
    [
      'the user signed out and left the app before the form was closed',
      ({ device }) => {
        // The user is gone before the event, so a form still open would be kept under the guest's
        // key, which the last start asks for. The logout empties the list of open forms, and the
        // pause finds nothing.
        TestBed.inject(Globals).setUser({ userId: '' });
        TestBed.inject(Events).publish(EVENT_LOGOUT);
        device.app.pause();
      },
      '',
    ],
    ['somebody else is signed in', () => undefined, 'lukas'],
    ['two days have passed', () => setClock('2026-12-17T10:00+01:00')],
  ])('has none when %s', async (_, happens, user) => {
    const start = phone();
    const before = start();
    before.open().place.set('Ghent');
    before.device.app.pause();
    await Promise.resolve();
    happens(before);
    await new Promise((resolve) => setTimeout(resolve)); // until all is written
    expect(await start(user).open().take()).toBeUndefined();
  });

  it('gets them back when the phone has ended the app again before they stood there', async () => {
    const start = phone();
    const before = start();
    before.open().place.set('Ghent');
    before.device.app.pause();
    await Promise.resolve();

    const { device, open } = start();
    // Never settled, so the page stays in the midst of being filled in. The pause must then leave
    // the stored entries alone, as the form itself is still empty.
    const lookUp = Promise.withResolvers<void>();
    const filled = vi.fn(() => lookUp.promise);
    void open().giveBack(filled);
    await vi.waitFor(() => expect(filled).toHaveBeenCalled());
    device.app.pause();
    await new Promise((resolve) => setTimeout(resolve)); // until all is written
    expect(await start().open().take()).toBe('Ghent');
  });

  it.each([
    ['while it was open', false],
    ['after the phone had ended the app', true],
  ])(
    'gets them back after the next sign-in when the backend ended the last one %s, whatever a guest enters before',
    async (_, isRestarted) => {
      const start = phone();
      const before = start();
      before.open().place.set('Ghent');
      if (isRestarted) {
        before.device.app.pause();
        await Promise.resolve();
        start();
      }
      // Has to come before the logout, which otherwise empties the store. With the page open this
      // call itself keeps Ghent; after the restart no page is open, and it just spares what is
      // stored.
      await TestBed.inject(KeptForms).awaitUser();
      TestBed.inject(Events).publish(EVENT_LOGOUT);
      const guest = start('');
      const guestsForm = guest.open();
      expect(await guestsForm.take()).toBeUndefined();
      guestsForm.place.set('Antwerp');
      guest.device.app.pause();
      await new Promise((resolve) => setTimeout(resolve)); // until all is written
      // The user id is part of the key, so both entries lie side by side, under 'getaquote ann'
      // and 'getaquote'.
      expect(await start().open().take()).toBe('Ghent');
      expect(await start('').open().take()).toBe('Antwerp');
    },
  );

  it('has none for the next guest, who comes two hours later', async () => {
    const start = phone();
    const before = start('');
    before.open().place.set('Ghent');
    before.device.app.pause();
    await Promise.resolve();
    // A guest's entries hold for one hour, those of a signed-in user for 24.
    setClock('2026-12-15T12:00+01:00');
    expect(await start('').open().take()).toBeUndefined();
  });
});

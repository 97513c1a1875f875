/*
 * Tests the local carrier from outside, through the `fetch` that it answers for the length of a
 * test. Each spec makes a carrier of its own, with operations, faults or a clock replaced where
 * needed, and compares status, body and log. Sessions are opened and ended directly in the
 * carrier's state, and their tokens are then used in calls.
 */
import { readNumber } from '../../carrier/cipher.ts';
import type { OperationRequest } from '../../carrier/operations/operation.ts';
import { decline, refuse } from '../../carrier/refusals.ts';
import { endSessions, openSession } from '../../carrier/state/sessions.ts';
import { useCarrier } from './carrier';

/**
 * For requests that `ask` can't make: a body that is no envelope, or a call with an abort signal.
 */
const PATH = '/access/access/com.trevik.app';

describe('local carrier', () => {
  it('refuses with an error that callers compare, or with a status in a good reply', async () => {
    const carrier = useCarrier({
      operations: {
        'registration/loginV2': () => refuse('invalid_grant'),
        'registration/validateUserRegDataV2': () => decline('REG10002', { field: 'mobileNo' }),
      },
    });
    // Awaiting the same promise twice gives the same response, so status and body belong together.
    const outcome = async (answer: Promise<Response>) => [(await answer).status, await (await answer).json()];

    // A refusal shows in the HTTP status as well as in the body. A declined call is answered with
    // 200, and only the `statusCode` in its body tells.
    expect(await outcome(carrier.ask('registration/loginV2', { password: 'hush' }))).toEqual([
      400,
      { statusCode: 400, message: 'invalid_grant', error: 'invalid_grant' },
    ]);
    expect(await outcome(carrier.ask('registration/validateUserRegDataV2'))).toEqual([200, { statusCode: 'REG10002', field: 'mobileNo' }]);
    expect(await outcome(carrier.ask('rates/nothing'))).toEqual([404, expect.objectContaining({ error: 'unknown_operation' })]);
    // An empty list is valid JSON but no envelope, so it is refused before any operation is named.
    expect(await outcome(fetch(PATH, { method: 'POST', body: '[]' }))).toEqual([
      400,
      expect.objectContaining({ error: 'invalid_envelope' }),
    ]);
    // One line for each call that named an operation, in order. Neither the password nor the
    // invalid envelope appears.
    expect(carrier.log).toEqual([
      'registration/loginV2: invalid_grant',
      'registration/validateUserRegDataV2: REG10002',
      'rates/nothing: unknown_operation',
    ]);
  });

  it('knows who holds a token until it expires or the session ends', async () => {
    let now = new Date();
    const carrier = useCarrier({
      // A function, so that assigning `now` later moves the carrier's time too.
      now: () => now,
      operations: {
        'registration/userDetails': (request: OperationRequest) => request.user(),
        'shipments/createShipmentV2': (request: OperationRequest) => request.holder().guest,
      },
    });
    const user = { _id: 'ann', mobilePhoneNo: '+32470123456' };
    const { access_token, refresh_token } = await openSession(carrier.state, { user });
    const guest = await openSession(carrier.state, { guest: { mobilePhoneNo: '+4915112345678' } });
    const ask = async (...call: Parameters<typeof carrier.ask>) => (await carrier.ask(...call)).json();

    expect(await ask('registration/userDetails', {}, access_token)).toEqual(user);
    expect(await ask('shipments/createShipmentV2', {}, guest.access_token)).toEqual({ mobilePhoneNo: '+4915112345678' });
    // A refresh token doesn't serve as an access token.
    expect(await ask('registration/userDetails', {}, refresh_token)).toMatchObject({ statusCode: 500, message: 'invalid_token' });
    expect(await ask('shipments/createShipmentV2')).toMatchObject({ statusCode: 500, message: 'missing_token' });

    // Three hours on, the access token has expired but the refresh token still works, even when
    // the expired one is sent along with it.
    now = new Date(now.getTime() + 3 * 3600_000);
    expect(await ask('registration/userDetails', {}, access_token)).toMatchObject({ statusCode: 500, message: 'token_expired' });
    const renewed = await ask('registration/user_refreshtoken', { refresh_token }, access_token);
    expect(await ask('registration/userDetails', {}, renewed.access_token)).toEqual(user);

    // Ends the sessions by the user's `_id`; the refresh token that worked a moment ago now leads
    // back to signing in.
    endSessions(carrier.state, 'ann');
    expect(await ask('registration/user_refreshtoken', { refresh_token })).toMatchObject({ statusCode: 401, error: 'sign_in_again' });
  });

  it('reads a number that was sent enciphered, and one that was not', () => {
    const iv = 'QWIzZEVmNmhJajlsTW4ycA==';
    // Both forms must give the same digits, though the second call gets an `iv` that it has no use
    // for.
    expect(readNumber('2tA/dJaLM84xdyQ6W0drUQ==', iv)).toBe('4712345678');
    expect(readNumber('4712345678', iv)).toBe('4712345678');
  });

  it('loses and delays what it is asked to, and lets callers give up', async () => {
    // Faults go by operation name or by path. "drop" makes `fetch` reject, "error" answers with
    // status 500.
    const carrier = useCarrier({ faults: { 'common/countries': 'drop', '/maintain/status.json': 'error' } });

    await expect(carrier.ask('common/countries')).rejects.toThrow('Connection lost');
    expect((await fetch('/maintain/status.json')).status).toBe(500);
    const waiting = fetch(PATH, {
      method: 'POST',
      signal: AbortSignal.timeout(20),
      body: JSON.stringify({ service: 'rates', method: 'x', authentication: { provider: 'TVK' }, data: { city: 'Gent +hang' } }),
    });
    // The caller's 20 ms run out first, and the promise rejects with the reason of its own signal.
    await expect(waiting).rejects.toThrow(expect.objectContaining({ name: 'TimeoutError' }));
  });

  it('opens the app at every address of a screen, and nowhere else', async () => {
    useCarrier();
    // The app's page is recognised by its HTML content type; an answer without that header counts
    // as not found.
    const found = async (path: string) => (await fetch(path)).headers.get('content-type')?.startsWith('text/html') ?? false;

    // The dot in "awb=1.2" is part of the query and must not make the address look like a file.
    for (const screen of ['/', '/side-menu/dashboard', '/tracking?awb=1.2']) expect(await found(screen), screen).toBe(true);
    for (const file of ['/main-ABCD1234.js', '/assets/data/none.json', '/static/none', '/pages/none'])
      expect(await found(file), file).toBe(false);
  });
});

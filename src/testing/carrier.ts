import { createCarrier, type Carrier, type CarrierOptions } from '../../carrier/carrier.ts';
import { apiKey } from '../../carrier/cipher.ts';
import type { OperationName } from '../../carrier/operations/operation.ts';
import settings from '../../settings/local.json';

export interface SentRequest {
  /** "service/method", or the path of a file. */
  name: string;
  url: URL;
  headers: Headers;
  /** The envelope of a POST. */
  body?: { authentication: { provider: string; login?: string; token: string | null }; data: Record<string, unknown> };
}

export interface UsedCarrier extends Carrier {
  /** What the code under test has sent, the oldest first. */
  readonly sent: readonly SentRequest[];
  /** Calls an operation without the app's own services. */
  ask(name: OperationName, data?: object, token?: string): Promise<Response>;
}

/** A carrier of this test's own, which answers every `fetch` until the test has ended. */
export function useCarrier(options: CarrierOptions = {}): UsedCarrier {
  const carrier = createCarrier({ app: 'src', ...options });
  const sent: SentRequest[] = [];
  const before = globalThis.fetch;

  globalThis.fetch = async (input, init) => {
    const request = new Request(input instanceof Request ? input : new URL(input, 'http://localhost'), init);
    request.signal.throwIfAborted();
    sent.push(await describeRequest(request.clone()));
    return answerOrAbort(carrier, request);
  };
  onTestFinished(() => {
    globalThis.fetch = before;
  });
  return { ...carrier, sent, ask };
}

function ask(name: OperationName, data: object = {}, token: string | null = null): Promise<Response> {
  const [service, method] = name.split('/');
  return fetch(`/access/access/${settings.publicPackageId}`, {
    method: 'POST',
    headers: { authorization: apiKey },
    body: JSON.stringify({ service, method, authentication: { provider: settings.provider, token }, data }),
  });
}

async function describeRequest(request: Request): Promise<SentRequest> {
  const url = new URL(request.url);
  if (request.method !== 'POST') return { name: url.pathname, url, headers: request.headers };
  const body = await request.json();
  return { name: `${body.service}/${body.method}`, url, headers: request.headers, body };
}

/** Like a browser's `fetch`, ends at once when the caller gives up. */
function answerOrAbort(carrier: Carrier, request: Request): Promise<Response> {
  return new Promise((resolve, reject) => {
    const giveUp = () => reject(request.signal.reason);
    if (request.signal.aborted) giveUp();
    request.signal.addEventListener('abort', giveUp);
    Promise.resolve(carrier.fetch(request)).then(resolve, reject);
  });
}

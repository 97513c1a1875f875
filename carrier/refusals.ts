import type { ContentfulStatusCode } from 'hono/utils/http-status';

/** A "no" on its way to the app. Thrown, so that it ends an operation from wherever it is found out. */
export class Refusal extends Error {
  readonly status: ContentfulStatusCode;
  readonly body: object;

  constructor(status: ContentfulStatusCode, body: object, text: string) {
    super(text);
    this.status = status;
    this.body = body;
  }
}

/** An HTTP error. The app fails with `error`: a text like "invalid_grant", or a record where callers read its `code`. */
export function refuse(
  error: string | { code: string },
  { statusCode = 400, message }: { statusCode?: ContentfulStatusCode; message?: string } = {},
): never {
  const text = typeof error === 'string' ? error : error.code;
  throw new Refusal(statusCode, { statusCode, message: message ?? text, error }, text);
}

/** A reply that arrives well and says no by its `statusCode`, like "REG10002". */
export function decline(statusCode: string, details: object = {}): never {
  throw new Refusal(200, { statusCode, ...details }, statusCode);
}

/** The same where no code is agreed for the case: only the words tell why, if there are any. */
export function deny(reason?: string): never {
  throw new Refusal(200, { statusCode: 'TVK90001', statusDesc: reason }, reason ?? 'TVK90001');
}

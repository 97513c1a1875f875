/** An operation that ended badly. `code` is the text that callers compare, `detail` what the backend said with it. */
export class Failure extends Error {
  constructor(
    readonly code: string,
    readonly detail?: unknown,
  ) {
    super(code);
    this.name = 'Failure';
  }
}

/** The code of whatever was thrown, for callers that only compare. */
export function failureCode(error: unknown): string {
  return error instanceof Failure ? error.code : failureMessage(error);
}

/** What went wrong, for those who look into it. Most failures say no more than their code. */
export function failureMessage(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

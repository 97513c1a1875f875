import { Failure } from '@app/core/failure';

/** No answer came, or only a gateway's for a backend that is down. */
export class Outage extends Failure {}

/** Whether a failure says nothing about the user, or about what was asked. */
export const isUnreachable = (error: unknown): boolean => error instanceof Outage;

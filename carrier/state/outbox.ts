import { kept, type State } from './state.ts';

export interface Message {
  /** Mobile number or e-mail address. */
  to: string;
  text: string;
}

/** Every SMS and e-mail "sent", the oldest first. */
export const outbox = kept((): Message[] => []);

/** "Sends" a one-time code or a link: it can be read in the log. */
export function send(state: State, to: string, text: string): void {
  outbox(state).push({ to, text });
  state.log(`${to.includes('@') ? 'E-mail' : 'SMS'} to ${masked(to)}: ${text}`);
}

/** Whether a line of the log is such a message. */
export const isMessage = (line: string): boolean => /^(E-mail|SMS) to /.test(line);

const masked = (to: string): string => (to.includes('@') ? to.replace(/(?<=^.)[^@]*/, '…') : `…${to.slice(-4)}`);

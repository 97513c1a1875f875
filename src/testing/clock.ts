/** Where every test begins, whenever it runs: a Tuesday morning, when couriers come. */
export const TEST_TIME = '2026-12-15T10:00:00+01:00';
export const TEST_TIME_ZONE = 'Europe/Brussels';

/**
 * Lets `Date` run so many milliseconds ahead of the machine's clock; timers stay as they are.
 * Journeys send this function into the browser, so it uses nothing from outside itself.
 */
export function shiftDate(ahead: number): void {
  const scope = globalThis as { machineDate?: DateConstructor };
  const machine = (scope.machineDate ??= Date);
  const now = () => machine.now() + ahead;
  globalThis.Date = new Proxy(machine, {
    construct: (target, parts, kind) => Reflect.construct(target, parts.length ? parts : [now()], kind) as Date,
    get: (target, name) => (name === 'now' ? now : (Reflect.get(target, name) as unknown)),
  });
}

/** Sets the clock of this process, which the code under test and its carrier share; it runs on from there. Gives the shift. */
export function setClock(time: string | Date): number {
  shiftDate(0);
  const ahead = new Date(time).getTime() - Date.now();
  shiftDate(ahead);
  return ahead;
}

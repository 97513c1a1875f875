/** Work of one name runs one at a time. Who asks while it runs gets the next run, which all who wait share. */
export class Turns {
  private readonly running = new Map<string, Promise<void>>();
  private readonly waiting = new Map<string, Promise<void>>();

  run(name: string, work: () => Promise<void>): Promise<void> {
    const running = this.running.get(name);
    const waiting = this.waiting.get(name);
    if (waiting) return waiting;
    if (!running) return this.start(name, work);

    const next = running
      .catch(() => undefined)
      .then(() => {
        this.waiting.delete(name);
        return this.start(name, work);
      });
    this.waiting.set(name, next);
    return next;
  }

  /** For who needn't have the newest: joins the run that has begun. */
  join(name: string, work: () => Promise<void>): Promise<void> {
    return this.running.get(name) ?? this.waiting.get(name) ?? this.start(name, work);
  }

  private start(name: string, work: () => Promise<void>): Promise<void> {
    const run = work().finally(() => this.running.delete(name));
    this.running.set(name, run);
    return run;
  }
}

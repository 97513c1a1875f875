/** Hands out one signal a call and ends the former one, so that an overtaken answer can be dropped. */
export class Latest {
  private current = new AbortController();

  next(): AbortSignal {
    this.current.abort();
    this.current = new AbortController();
    return this.current.signal;
  }
}

import { DestroyRef, effect, inject, Injectable, signal, WritableSignal } from '@angular/core';
import { KeyValueStore } from '@app/platform/stores/key-value-store';

const REGISTRATION_DRAFT = 'REGISTRATION_DRAFT';

/** Who looks up the code in another app is back by then; later it may be somebody else. */
const LIFETIME = 30 * 60_000;

type Texts = Partial<Record<string, string>>;

interface Draft {
  texts: Texts;
  typedAt: number;
}

/** What a new user has typed so far. The phone may end the app while the user looks up the code in another one. */
@Injectable({ providedIn: 'root' })
export class RegistrationDraft {
  private readonly store = inject(KeyValueStore);

  /** Keeps the texts until the page that calls this is left; first they get back what was kept when the app was ended. */
  follow(texts: Readonly<Record<string, WritableSignal<string>>>): void {
    const fields = Object.entries(texts);
    const isRestored = signal(false);
    void this.read().then((draft) => {
      for (const [name, text] of fields) text.update((typed) => typed || (draft[name] ?? ''));
      isRestored.set(true);
    });
    effect(() => {
      if (isRestored()) void this.keep(Object.fromEntries(fields.map(([name, text]) => [name, text()])));
    });
    inject(DestroyRef).onDestroy(() => void this.forget());
  }

  async forget(): Promise<void> {
    await this.store.remove(REGISTRATION_DRAFT).catch((error: unknown) => console.error("The draft wasn't removed", error));
  }

  /** What was typed a moment ago; anything older is forgotten. */
  async read(): Promise<Texts> {
    const draft = await this.store.get<Partial<Draft>>(REGISTRATION_DRAFT).catch(() => undefined);
    if (!draft) return {};
    const { texts, typedAt = 0 } = draft;
    if (texts && Math.abs(Date.now() - typedAt) < LIFETIME) return texts;
    await this.forget();
    return {};
  }

  private async keep(texts: Texts): Promise<void> {
    const draft: Draft = { texts, typedAt: Date.now() };
    await this.store.set(REGISTRATION_DRAFT, draft).catch((error: unknown) => console.error("The draft wasn't stored", error));
  }
}

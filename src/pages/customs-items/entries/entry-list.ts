import { afterNextRender, computed, ElementRef, inject, Injector, signal } from '@angular/core';
import { FieldTree } from '@angular/forms/signals';
import { injectCheckForm } from '@app/ui/forms/check-form';

/** A country's limit for a list. A setting that is no positive number counts as none. */
export function maximumOf(setting: string | undefined, usual: number): number {
  const maximum = parseInt(setting ?? '', 10);
  return maximum > 0 ? maximum : usual;
}

/**
 * A form that is a list of `app-entry-card`s: which of them are open, adding and removing. A closed entry has no fields on the
 * screen, which keeps a long list quick; its rules hold all the same. Made where `inject` works.
 */
export class EntryList<T> {
  private readonly checkForm = injectCheckForm();
  private readonly injector = inject(Injector);
  private readonly screen = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
  private readonly open = signal<readonly number[]>([0]);

  readonly count = computed(() => this.fields().value().length);
  readonly canAdd = computed(() => this.count() < this.maximum());

  constructor(
    private readonly fields: FieldTree<T[]>,
    private readonly maximum: () => number,
  ) {}

  isOpen(index: number): boolean {
    return this.open().includes(index);
  }

  toggle(index: number): void {
    this.open.update((open) => (open.includes(index) ? open.filter((other) => other !== index) : [...open, index]));
  }

  add(entry: T): void {
    if (!this.canAdd()) return;
    this.change((entries) => [...entries, entry]);
    this.focus(this.count() - 1, 'input');
  }

  remove(index: number): void {
    this.change((entries) => entries.toSpliced(index, 1));
    this.focus(Math.min(index, this.count() - 1), 'button');
  }

  /** True when every entry is in order. The others are opened, so that their errors show. */
  async check(): Promise<boolean> {
    if (await this.checkForm(this.fields)) return true;
    const wrong = [...this.fields].flatMap((entry, index) => (entry?.().invalid() ? [index] : []));
    this.open.update((open) => [...open, ...wrong]);
    return false;
  }

  /** Only the last entry stays open. */
  private change(changed: (entries: T[]) => T[]): void {
    this.fields().value.update(changed);
    this.open.set([this.count() - 1]);
  }

  private focus(index: number, control: 'input' | 'button'): void {
    const card = () => this.screen.querySelectorAll('app-entry-card')[index] as Element | undefined;
    afterNextRender(() => card()?.querySelector(control)?.focus(), { injector: this.injector });
  }
}

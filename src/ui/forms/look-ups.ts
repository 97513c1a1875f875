import {
  BaseResourceOptions,
  computed,
  DestroyRef,
  ElementRef,
  inject,
  Injectable,
  Injector,
  resource,
  ResourceLoader,
  ResourceRef,
  Signal,
} from '@angular/core';
import { toObservable } from '@angular/core/rxjs-interop';
import { filter, firstValueFrom } from 'rxjs';
import { patiently } from '@app/core/look-up';
import { NetworkState } from '@app/platform/network-state';
import { AlertUtil } from '../alert/alert.service';
import { TryAgain } from '../alert/try-again';

type Options<T, Params> = BaseResourceOptions<T, Params> & {
  /** Lets its failure pass, since a failure isn't the answer "none". */
  loader: ResourceLoader<T, Params>;
  /** The label key of what the user reads is missing. Without one, the screen can do without the answer. */
  name?: string;
};

/** One look-up of a screen. After a failure, the value is the default again. */
export interface LookUp<T> extends Pick<ResourceRef<T>, 'isLoading' | 'error' | 'reload'> {
  readonly value: Signal<T>;
}

/** Calls whenever what has failed may do better: the network is back, or the page is opened again. For a page and what it provides. */
export function onNewChance(ask: () => void): void {
  const network = inject(NetworkState).onChange((isOnline) => isOnline && ask());
  inject(DestroyRef).onDestroy(() => network.unsubscribe());
  inject<ElementRef<HTMLElement>>(ElementRef).nativeElement.addEventListener('ionViewWillEnter', ask);
}

/**
 * What a screen looks up; its page provides it. What has failed is asked again by itself: a moment later, when the network is back, when the page is opened again, and when the user goes on: `if (!(await lookUps.complete())) return;`.
 */
@Injectable()
export class LookUps {
  private readonly alerts = inject(AlertUtil);
  private readonly injector = inject(Injector);
  private readonly owner = inject(DestroyRef);
  private readonly tryAgain = inject(TryAgain);
  private readonly all = new Map<LookUp<unknown>, string | undefined>();

  constructor() {
    onNewChance(() => this.retry());
  }

  /** Like Angular's `resource`, and like that it's called while a class is made. */
  add<T, Params>(options: Options<T, Params> & { defaultValue: NoInfer<T> }): LookUp<T>;
  add<T, Params>(options: Options<T, Params>): LookUp<T | undefined>;
  add<T, Params>({ name, loader, ...options }: Options<T, Params>): LookUp<T | undefined> {
    const found: ResourceRef<T | undefined> = resource({ ...options, loader: (request) => patiently(() => loader(request)) });
    const { isLoading, error } = found;
    const value = computed(() => (error() ? options.defaultValue : found.value()));
    const lookUp = { value, isLoading, error, reload: () => found.reload() };
    this.all.set(lookUp, name);
    return lookUp;
  }

  /** Waits until these have ended, well or badly; without any, until all have that the screen needs. */
  async ended(...lookUps: readonly LookUp<unknown>[]): Promise<void> {
    const awaited = lookUps.length ? lookUps : this.needed();
    const isLoading = computed(() => awaited.some((one) => one.isLoading()));
    if (this.owner.destroyed || !isLoading()) return;
    await firstValueFrom(toObservable(isLoading, { injector: this.injector }).pipe(filter((loading) => !loading)), { defaultValue: false });
  }

  /** Has the answers that a step needs, asking again where there is none. False when the user has given up on that. */
  async complete(...lookUps: readonly LookUp<unknown>[]): Promise<boolean> {
    const needed = lookUps.length ? lookUps : this.needed();
    for (;;) {
      this.retry(needed);
      if (needed.some((one) => one.isLoading())) await this.alerts.while(() => this.ended(...needed));
      const missing = needed.filter((one) => one.error() && this.all.get(one));
      if (!missing.length) return !this.owner.destroyed;
      const names = new Set(missing.flatMap((one) => this.all.get(one) ?? []));
      if (!(await this.tryAgain.offer(...names))) return false;
    }
  }

  private needed(): LookUp<unknown>[] {
    return [...this.all].flatMap(([lookUp, name]) => (name ? lookUp : []));
  }

  private retry(lookUps: Iterable<LookUp<unknown>> = this.all.keys()): void {
    for (const one of lookUps) if (one.error()) one.reload();
  }
}

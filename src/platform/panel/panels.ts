import {
  ApplicationRef,
  ComponentRef,
  createComponent,
  EnvironmentInjector,
  inject,
  Injectable,
  inputBinding,
  OutputRef,
  Type,
} from '@angular/core';

/** Puts components over the whole app, outside its screens. */
@Injectable({ providedIn: 'root' })
export class Panels {
  private readonly app = inject(ApplicationRef);
  private readonly environmentInjector = inject(EnvironmentInjector);

  /** Stays until whoever opened it destroys it. */
  open<C>(component: Type<C>, inputs: Record<string, unknown>): ComponentRef<C> {
    const panel = createComponent(component, {
      environmentInjector: this.environmentInjector,
      bindings: Object.entries(inputs).map(([name, value]) => inputBinding(name, () => value)),
    });
    document.body.append(panel.location.nativeElement as Node);
    this.app.attachView(panel.hostView);
    panel.changeDetectorRef.detectChanges();
    return panel;
  }

  /** Stays until it is done, and answers with its result. */
  ask<T>(component: Type<{ done: OutputRef<T> }>, inputs: Record<string, unknown>): Promise<T> {
    const panel = this.open(component, inputs);
    return new Promise((resolve) => {
      panel.instance.done.subscribe((result) => {
        panel.destroy();
        resolve(result);
      });
    });
  }
}

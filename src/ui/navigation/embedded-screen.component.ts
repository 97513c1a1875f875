/*
 * Looks up a route by its path in the router's top-level configuration, loads its component and
 * renders it with the given inputs, without navigating.
 */
import { NgComponentOutlet } from '@angular/common';
import { Component, inject, input, resource, Type } from '@angular/core';
import { Router } from '@angular/router';
import { Inputs, ScreenPath } from './screens';

/** Shows a screen of another area inside this one, by its path. */
@Component({
  selector: 'app-embedded-screen',
  imports: [NgComponentOutlet],
  template: `
    @if (component.hasValue()) {
      <ng-container [ngComponentOutlet]="component.value()" [ngComponentOutletInputs]="inputs()" />
    }
  `,
})
export class EmbeddedScreenComponent<P extends ScreenPath> {
  private readonly router = inject(Router);

  readonly path = input.required<P>();
  readonly inputs = input.required<Inputs<P> & Record<string, unknown>>();

  protected readonly component = resource({
    params: () => this.path(),
    loader: async ({ params: path }) => {
      // Compares whole `path` strings and skips child routes. With no match, or a route without
      // `loadComponent`, the value is undefined, `hasValue()` is false and nothing is rendered.
      const route = this.router.config.find((candidate) => candidate.path === path);
      return (await route?.loadComponent?.()) as Type<unknown> | undefined;
    },
  });
}

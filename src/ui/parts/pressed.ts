import { signal } from '@angular/core';

const pressed = signal(false);

/** Whether a finger or a mouse button is down. */
export const isPressed = pressed.asReadonly();

for (const [event, isDown] of [
  ['pointerdown', true],
  ['pointerup', false],
  ['pointercancel', false],
] as const)
  addEventListener(event, () => pressed.set(isDown), { capture: true });

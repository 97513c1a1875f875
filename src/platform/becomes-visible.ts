/** For what has to wait until somebody looks at the app: in the background, the phone may end it before anything was read. */
export async function becomesVisible(): Promise<void> {
  while (document.hidden) await new Promise((resolve) => document.addEventListener('visibilitychange', resolve, { once: true }));
}

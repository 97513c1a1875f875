/** For what has to wait until the user sees the next page: an app that is ended before never comes to it. */
export function onNextPage(work: () => unknown): void {
  document.addEventListener('ionViewDidEnter', () => void work(), { capture: true, once: true });
}

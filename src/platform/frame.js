/*
 * For pages that the app shows in a frame: the first script in their head.
 * It tells the app where the page is and its title, and runs the scripts and adds the styles that the app sends. It deals only with the
 * window that embeds the page, and only with the origins in `data-trust`; without that, with the origin it comes from.
 * A page sends the app a message of its own with parent.postMessage(text, origin).
 */
(() => {
  if (parent === window) return;

  const { src, dataset } = document.currentScript;
  const trusted = dataset.trust?.split(' ') ?? [new URL(src).origin];
  const report = (event, url = location.href) =>
    trusted.forEach((origin) => parent.postMessage({ frame: event, url, title: document.title }, origin));

  // A page at the app's own origin can follow the app's look: color-scheme: var(--app-color-scheme, light dark).
  if (window.frameElement)
    document.documentElement.style.setProperty('--app-color-scheme', parent.getComputedStyle(frameElement).colorScheme);

  let address = location.href;
  report('loadstart');
  addEventListener('load', () => {
    if (performance.getEntriesByType('navigation')[0]?.responseStatus >= 400) report('loaderror');
    report('loadstop');
  });

  const moved = () => {
    if (address === location.href) return;
    address = location.href;
    report('loadstart');
    report('loadstop');
  };
  addEventListener('hashchange', moved);
  addEventListener('popstate', moved);
  for (const name of ['pushState', 'replaceState']) {
    const change = history[name];
    history[name] = function (...state) {
      change.apply(this, state);
      moved();
    };
  }

  // A page elsewhere may not report itself, so the way there is told here.
  window.navigation?.addEventListener('navigate', ({ destination }) => {
    const { origin, protocol } = new URL(destination.url);
    if (origin !== location.origin && protocol.startsWith('http')) report('loadstart', destination.url);
  });

  const add = (kind, text) => {
    const element = document.createElement(kind);
    element.textContent = text;
    document.head.append(element);
  };
  addEventListener('message', ({ source, origin, data }) => {
    if (source !== parent || !trusted.includes(origin)) return;
    if (data?.frame === 'style') add('style', data.text);
    if (data?.frame !== 'run') return;
    if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', () => add('script', data.text));
    else add('script', data.text);
  });
})();

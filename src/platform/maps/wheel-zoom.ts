/** How long the turns of a wheel are gathered into one zoom. */
const BURST = 200;
/** Pixels for each unit of a wheel's `deltaMode`: a pixel, a line, a page. */
const PIXELS = [1, 20, 60];

/** Tells by how many levels the mouse wheel zooms in (above 0) or out: the faster it turns, the more, up to four. */
export function onWheelZoom(element: HTMLElement, zoom: (steps: number) => void): void {
  let turned: number | undefined;
  const endBurst = () => {
    const pixels = turned ?? 0;
    turned = undefined;
    zoom(Math.sign(pixels) * Math.ceil(4 * Math.log2(2 / (1 + Math.exp(-Math.abs(pixels / 240))))));
  };
  element.addEventListener('wheel', (event) => {
    event.preventDefault();
    if (turned === undefined) setTimeout(endBurst, BURST);
    turned = (turned ?? 0) - event.deltaY * PIXELS[event.deltaMode];
  });
}

/** Closes the drawer, popover or page above the others that holds the element; false when it stands in an ordinary page. */
export async function closeOverlayOf(element: HTMLElement): Promise<boolean> {
  const overlay = element.closest('ion-modal');
  await overlay?.dismiss();
  return !!overlay;
}

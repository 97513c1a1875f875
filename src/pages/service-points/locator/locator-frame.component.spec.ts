/*
 * Drives the locator's frame with a simulated device and checks what the user would see: the
 * address in the iframe, or the label of the retry button. The open helper creates the component,
 * gives it a mocked address finder and waits for the first load, so a test starts with an address
 * already requested once.
 */
import { TestBed } from '@angular/core/testing';
import { provideTranslateService } from '@ngx-translate/core';
import { Events } from '@app/core/events';
import { provideTestDevice, TestDevice } from '@app/testing/device';
import { LocatorFrameComponent } from './locator-frame.component';

/**
 * Lies on the origin of the test page, which the component accepts; the address on another host
 * below ends in the retry button.
 */
const LOCATOR = `${location.origin}/locator?language=en`;

async function open(device = new TestDevice(), address = LOCATOR) {
  TestBed.configureTestingModule({ providers: [provideTestDevice(device), provideTranslateService()] });
  const fixture = TestBed.createComponent(LocatorFrameComponent);
  const findAddress = vi.fn(async () => address);
  fixture.componentRef.setInput('findAddress', findAddress);
  await fixture.componentInstance.load();
  // Renders before it looks, because signals changed by a test reach the DOM only after change
  // detection.
  const find = <T extends HTMLElement>(selector: string) => {
    fixture.detectChanges();
    return (fixture.nativeElement as HTMLElement).querySelector<T>(selector);
  };
  /** The frame's address, or the words of the button that stands in its place. */
  const shown = () => find<HTMLIFrameElement>('iframe')?.src ?? find('button')?.textContent.trim();
  return { find, findAddress, shown, load: () => fixture.componentInstance.load() };
}

describe("the locator's frame", () => {
  it('comes back with the network, at the same address and without asking anew', async () => {
    const device = new TestDevice();
    const { find, findAddress, shown } = await open(device);
    expect(shown()).toBe(LOCATOR);

    device.network.go('none');
    // A retry while offline fails again, but show() has kept the address. That is why the finder's
    // count is still one after the network returns.
    find('button')!.click();
    expect(shown()).toBe('common_tap');

    device.network.go('wifi');
    expect(shown()).toBe(LOCATOR);
    expect(findAddress).toHaveBeenCalledOnce();
  });

  it('gets a new frame each time it is entered, also for the same address', async () => {
    const { find, load } = await open();
    const first = find('iframe');

    await load();

    // Compares the elements and not their addresses: load() empties the address and renders at
    // once, which takes the old iframe out of the DOM.
    expect(find('iframe')).not.toBe(first);
  });

  it('gives up on a locator that has not come after 20 seconds', async () => {
    // Has to come before open(), since the 20-second wait begins during loading and must run on
    // the faked timeout.
    vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
    onTestFinished(() => void vi.useRealTimers());
    const { shown } = await open();

    vi.advanceTimersByTime(20_000);

    expect(shown()).toBe('common_tap');
  });

  it("doesn't show a host that isn't in the settings", async () => {
    const { shown } = await open(new TestDevice(), 'https://elsewhere.example/point/7');

    expect(shown()).toBe('common_tap');
  });

  it('follows a change of the language', async () => {
    const { findAddress, shown } = await open();
    findAddress.mockResolvedValue(`${location.origin}/locator?language=nl`);

    TestBed.inject(Events).publish('reloadServicePoint');

    // Publishing doesn't wait for the new address to be found, so the check is repeated until the
    // frame shows it.
    await vi.waitFor(() => expect(shown()).toContain('language=nl'));
  });
});

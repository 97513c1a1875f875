/*
 * Feeds browser events to the service and expects a handler to hear changes only.
 */
import { TestBed } from '@angular/core/testing';
import { Network } from '@capacitor/network';
import { NetworkState } from './network-state';

describe('network state', () => {
  it('tells each loss and return once', async () => {
    const network = TestBed.inject(NetworkState);
    const heard: boolean[] = [];
    network.onChange((online) => heard.push(online));
    // Gives the constructor's own first reading time to arrive before the events are counted.
    await Network.getStatus();

    for (const event of ['offline', 'offline', 'online', 'online', 'offline']) window.dispatchEvent(new Event(event));

    expect(heard).toEqual([false, true, false]);
    expect(network.online()).toBe(false);
    expect(network.connection()).toBe('none');
  });
});

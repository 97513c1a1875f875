import { Injectable } from '@angular/core';
import { App } from '@capacitor/app';
import { Capacitor, registerPlugin } from '@capacitor/core';
import { version as runtimeVersion } from '@capacitor/core/package.json';
import { Device } from '@capacitor/device';
import { version } from '../../package.json';
import { settings } from '@app/core/settings';

/** Set by the build; a development server has none. */
declare const BUILD_TIME: number | undefined;

/** Part of the Android project: no kept plugin reads the SIM card. iOS no longer tells its country. */
const Sim = registerPlugin<{ getCountry(): Promise<{ countryCode?: string }> }>('Sim');

/** Part of the Android project as well. Neither an iPhone nor a browser tells its address. */
const NetworkAddress = registerPlugin<{ get(): Promise<{ address: string }> }>('NetworkAddress');

const PLATFORM_NAMES = { android: 'Android', ios: 'iOS', web: 'browser' } as const;

/** What device and which build this is. Filled before the first page is shown. */
@Injectable({ providedIn: 'root' })
export class DeviceInfo {
  /** Stays the same as long as the app is installed. */
  id = '';
  model = '';
  platform: (typeof PLATFORM_NAMES)[keyof typeof PLATFORM_NAMES] = 'browser';
  platformVersion = '';
  manufacturer = '';
  readonly runtimeVersion = runtimeVersion;

  appVersion = version;
  packageId = settings.packageId;
  readonly buildDate = new Date(typeof BUILD_TIME === 'undefined' ? Date.now() : BUILD_TIME);

  async load(): Promise<void> {
    try {
      const [{ identifier }, info] = await Promise.all([Device.getId(), Device.getInfo()]);
      this.id = identifier;
      this.model = info.model;
      this.platform = PLATFORM_NAMES[info.platform];
      this.platformVersion = info.osVersion;
      this.manufacturer = info.manufacturer;
      if (Capacitor.isNativePlatform()) {
        const app = await App.getInfo();
        this.appVersion = app.version;
        this.packageId = app.id;
      }
    } catch (error) {
      console.error('The device tells nothing about itself', error);
    }
  }

  /** The device's address in its network; empty where it can't be had. */
  async ipAddress(): Promise<string> {
    return Capacitor.isPluginAvailable('NetworkAddress') ? (await NetworkAddress.get()).address : '';
  }

  /** The country code of the SIM card; nothing without one. A browser has the country that it is set to. */
  async simCountry(): Promise<string | undefined> {
    if (!Capacitor.isNativePlatform()) return new Intl.Locale(navigator.language).region;
    if (!Capacitor.isPluginAvailable('Sim')) return undefined;
    return (await Sim.getCountry()).countryCode || undefined;
  }
}

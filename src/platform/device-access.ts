import { Injectable } from '@angular/core';
import { Capacitor } from '@capacitor/core';
import type { AndroidSettings, IOSSettings } from 'capacitor-native-settings';
import { Unavailable } from './unavailable';

/** What the user lets the app use. The app's own folder and chosen files need no leave, notifications are with the push messages. */
@Injectable({ providedIn: 'root' })
export class DeviceAccess {
  /** Whether the camera may be used; asks when that isn't settled. */
  async camera(): Promise<boolean> {
    if (!Capacitor.isNativePlatform()) return this.cameraOfBrowser();
    const { Camera } = await import('@capacitor/camera');
    const { camera } = await Camera.checkPermissions();
    return camera === 'granted' || (await Camera.requestPermissions({ permissions: ['camera'] })).camera === 'granted';
  }

  /** Whether the position may be read; asks when that isn't settled. */
  async location(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    const { location } = await Geolocation.checkPermissions();
    if (location === 'granted' || !Capacitor.isNativePlatform()) return location !== 'denied';
    return (await Geolocation.requestPermissions()).location === 'granted';
  }

  /** Whether the position can be read right now, with the device's location services on; asks nothing. */
  async hasLocation(): Promise<boolean> {
    const { Geolocation } = await import('@capacitor/geolocation');
    return Geolocation.checkPermissions().then(
      ({ location }) => location === 'granted',
      () => false,
    );
  }

  /** Opens the app's page in the system settings. */
  openSettings(): Promise<void> {
    return openSystemSettings('ApplicationDetails', 'App');
  }

  /** Opens the place where the app's notifications are switched on and off. */
  openNotificationSettings(): Promise<void> {
    return openSystemSettings('AppNotification', 'AppNotification');
  }

  /** Only a refusal counts: without a camera there still are pictures to choose from. */
  private async cameraOfBrowser(): Promise<boolean> {
    try {
      const stream = await navigator.mediaDevices.getUserMedia({ video: true });
      for (const track of stream.getTracks()) track.stop();
      return true;
    } catch (error) {
      return (error as Error).name !== 'NotAllowedError';
    }
  }
}

async function openSystemSettings(android: keyof typeof AndroidSettings, ios: keyof typeof IOSSettings): Promise<void> {
  if (!Capacitor.isNativePlatform()) throw new Unavailable('system settings');
  const { AndroidSettings, IOSSettings, NativeSettings } = await import('capacitor-native-settings');
  await NativeSettings.open({ optionAndroid: AndroidSettings[android], optionIOS: IOSSettings[ios] });
}

import { kept, type State } from './state.ts';

/** What the app tells about the phone it runs on. */
export interface Device {
  deviceId?: string;
  deviceModel?: string;
  platform?: string;
  pushToken?: string;
  osLevelNotificationEnabled?: string;
}

/** Phones on which somebody is signed in, by `deviceId`: push messages go there. */
export const devices = kept(() => new Map<string, Device & { userId: string }>());

export function registerDevice(state: State, userId: string, device: Device = {}): void {
  const { deviceId = '', deviceModel, platform, pushToken, osLevelNotificationEnabled } = device;
  if (deviceId) devices(state).set(deviceId, { userId, deviceId, deviceModel, platform, pushToken, osLevelNotificationEnabled });
}

import { computed, Provider, signal } from '@angular/core';
import { PermissionState } from '@capacitor/core';
import { ConnectionType } from '@capacitor/network';
import { Subject } from 'rxjs';
import { Subscription } from '@app/core/events';
import { Failure } from '@app/core/failure';
import { KeyValues, SecretKeyValues } from '@app/core/globals/key-values';
import { AppBadge } from '@app/platform/app-badge';
import { AppLife } from '@app/platform/app-life';
import { Biometrics, BiometricSensor } from '@app/platform/biometrics';
import { DeviceInfo } from '@app/platform/device-info';
import { DeviceTheme } from '@app/platform/device-theme';
import { KeyValueStore } from '@app/platform/stores/key-value-store';
import { NetworkState } from '@app/platform/network-state';
import { OnScreenKeyboard } from '@app/platform/on-screen-keyboard';
import { PushMessage, PushMessages } from '@app/platform/push-messages';
import { SecureStore } from '@app/platform/stores/secure-store';
import { ValueStore } from '@app/platform/stores/value-store';

/** What others see of a class; a stand-in has the same. */
export type Public<T> = Pick<T, keyof T>;

/**
 * A phone in memory. Tests do to it what its user, the system and the network would: `device.network.go('none')`,
 * `device.app.pressBack()`, `device.push.tap(message)`. Give it to a second app, and that is the first one restarted.
 */
export class TestDevice {
  readonly store = new ValueStore(memoryShelf());
  readonly secrets = new ValueStore(memoryShelf());
  readonly info = new TestDeviceInfo();
  readonly network = new TestNetwork();
  readonly app = new TestAppLife();
  readonly push = new TestPushMessages();
  readonly biometrics = new TestBiometrics();
  readonly badge = new TestBadge();
  readonly theme = { dark: signal(false), available: true } satisfies Public<DeviceTheme>;
  readonly keyboard = new TestKeyboard();
}

export function provideTestDevice(device = new TestDevice()): Provider[] {
  return [
    { provide: KeyValueStore, useValue: device.store },
    { provide: KeyValues, useValue: device.store },
    { provide: SecureStore, useValue: device.secrets },
    { provide: SecretKeyValues, useValue: device.secrets },
    { provide: DeviceInfo, useValue: device.info },
    { provide: NetworkState, useValue: device.network },
    { provide: AppLife, useValue: device.app },
    { provide: PushMessages, useValue: device.push },
    { provide: Biometrics, useValue: device.biometrics },
    { provide: AppBadge, useValue: device.badge },
    { provide: DeviceTheme, useValue: device.theme },
    { provide: OnScreenKeyboard, useValue: device.keyboard },
  ];
}

function memoryShelf() {
  const texts = new Map<string, string>();
  return {
    read: async (key: string) => texts.get(key),
    write: async (key: string, text: string) => void texts.set(key, text),
    remove: async (key: string) => void texts.delete(key),
    clear: async () => texts.clear(),
  };
}

class TestDeviceInfo implements Public<DeviceInfo> {
  id = 'a1b2c3d4-0000-4000-8000-00000000cafe';
  model = 'Pixel 9';
  platform: DeviceInfo['platform'] = 'Android';
  platformVersion = '16';
  manufacturer = 'Google';
  runtimeVersion = '9.0.0';
  appVersion = '4.2.1';
  packageId = 'com.trevik.app.internal.dev';
  buildDate = new Date(2026, 0, 15);
  sim: string | undefined;

  load = async () => undefined;
  simCountry = async () => this.sim;
  ipAddress = async () => '192.0.2.1';
}

class TestNetwork implements Public<NetworkState> {
  private readonly changes = new Subject<boolean>();
  readonly connection = signal<ConnectionType>('wifi');
  readonly online = computed(() => this.connection() !== 'none');

  onChange(handler: (online: boolean) => void): Subscription {
    return this.changes.subscribe(handler);
  }

  go(connection: ConnectionType): void {
    const before = this.online();
    this.connection.set(connection);
    if (this.online() !== before) this.changes.next(this.online());
  }
}

class TestAppLife implements Public<AppLife> {
  readonly openedWith = location.href;
  private readonly pauses = new Subject<void>();
  private readonly resumes = new Subject<void>();
  private readonly links = new Subject<string>();
  private backHandlers: { priority: number; handle: () => Promise<unknown> | void }[] = [];
  exited = false;

  onPause = (handler: () => void): Subscription => this.pauses.subscribe(handler);
  onResume = (handler: () => void): Subscription => this.resumes.subscribe(handler);
  onLink = (handler: (url: string) => void): Subscription => this.links.subscribe(handler);

  onBack(priority: number, handle: () => Promise<unknown> | void): Subscription {
    const entry = { priority, handle };
    this.backHandlers.push(entry);
    return { unsubscribe: () => (this.backHandlers = this.backHandlers.filter((other) => other !== entry)) };
  }

  async exit(): Promise<void> {
    this.exited = true;
  }

  pause(): void {
    this.pauses.next();
  }

  resume(): void {
    this.resumes.next();
  }

  openLink(url: string): void {
    this.links.next(url);
  }

  /** Ends when the handler that took the press has. */
  async pressBack(): Promise<void> {
    await this.backHandlers
      .toSorted((a, b) => a.priority - b.priority)
      .at(-1)
      ?.handle();
  }
}

class TestPushMessages implements Public<PushMessages> {
  private readonly tokens = new Subject<string>();
  private readonly errors = new Subject<string>();
  private readonly messages = new Subject<PushMessage>();
  private readonly taps = new Subject<PushMessage>();
  available = true;
  state: PermissionState = 'granted';
  /** What the user answers when asked for the permission. */
  answer: PermissionState = 'granted';

  onToken = (handler: (token: string) => void): Subscription => this.tokens.subscribe(handler);
  onRegistrationError = (handler: (error: string) => void): Subscription => this.errors.subscribe(handler);
  onMessage = (handler: (message: PushMessage) => void): Subscription => this.messages.subscribe(handler);
  onTap = (handler: (message: PushMessage) => void): Subscription => this.taps.subscribe(handler);

  permission = async () => this.state;
  requestPermission = async () => (this.state = this.answer);
  register = async () => this.tokens.next('push-token');

  receive(additionalData: PushMessage['additionalData']): void {
    this.messages.next({ title: 'Trevik', message: '', additionalData });
  }

  tap(additionalData: PushMessage['additionalData']): void {
    this.taps.next({ title: 'Trevik', message: '', additionalData });
  }
}

class TestBiometrics implements Public<Biometrics> {
  kind: BiometricSensor | undefined;
  /** Whether the person before the device is its owner. */
  owner = true;
  prompts = 0;

  sensor = async () => this.kind;

  async confirm(): Promise<void> {
    this.prompts++;
    if (!this.owner) throw new Failure('refused');
  }
}

class TestBadge implements Public<AppBadge> {
  count = 0;

  supported = async () => true;
  set = async (count: number) => void (this.count = count);
}

class TestKeyboard implements Public<OnScreenKeyboard> {
  readonly isInUse = () => this.visible();
  readonly visible = signal(false);

  hide = async () => this.visible.set(false);
  showAccessoryBar = async () => undefined;
}

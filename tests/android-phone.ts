import { existsSync, readFileSync } from 'node:fs';
import type { Page } from '@playwright/test';
import config from '../capacitor.config.ts';
import type { Carrier } from '../carrier/carrier.ts';
import app from '../package.json' with { type: 'json' };
import settings from '../settings/local.json' with { type: 'json' };

/** Where Android's web view has the app. */
export const WEB_VIEW = 'https://localhost';

const BRIDGE = 'node_modules/@capacitor/android/capacitor/src/main/assets/native-bridge.js';
const PROXY = '/_capacitor_http_interceptor_';

interface Options {
  key: string;
  value: string;
  url: string;
  method: string;
  headers: Record<string, string>;
  data: string;
}

interface Call {
  callbackId: string;
  pluginId: string;
  methodName: string;
  options: Options;
}

type Plugin = Record<string, (options: Options) => object | undefined | Promise<object>>;

/**
 * Makes the page the web view of an Android phone with a Belgian SIM card, whose app was built without google-services.json.
 * The bridge script is Capacitor's own; the native side is played. Gives the list of calls that reach it, as "Plugin.method".
 */
export async function playAndroid(page: Page, carrier: Carrier): Promise<string[]> {
  const calls: string[] = [];
  const plugins = playedPlugins(carrier);

  await page.exposeFunction('callNative', async ({ callbackId, pluginId, methodName, options }: Call) => {
    calls.push(`${pluginId}.${methodName}`);
    // A listener is answered when its event happens, and here none does.
    if (methodName.endsWith('Listener')) return undefined;
    return { callbackId, pluginId, methodName, success: true, data: await plugins[pluginId][methodName](options) };
  });
  const headers = Object.entries(plugins).map(([name, methods]) => ({
    name,
    methods: [...Object.keys(methods).map((name) => ({ name, rtype: 'promise' })), { name: 'addListener' }, { name: 'removeListener' }],
  }));
  await page.addInitScript(`if (window === top) {
    window.Capacitor = { Plugins: {}, PluginHeaders: ${JSON.stringify(headers)} };
    window.CapacitorNativeConfig = { cookiesEnabled: false, httpEnabled: ${config.plugins.CapacitorHttp.enabled} };
    window.WEBVIEW_SERVER_URL = '${WEB_VIEW}';
    window.androidBridge = {
      postMessage: (call) => callNative(JSON.parse(call)).then((result) => result && androidBridge.onmessage({ data: JSON.stringify(result) })),
    };
    ${readFileSync(BRIDGE, 'utf8')}
  }`);

  await page.route('**', async (route) => {
    const request = route.request();
    const { origin, pathname, searchParams, href } = new URL(request.url());
    if (origin === WEB_VIEW && pathname !== PROXY) {
      const path = `${config.webDir}${pathname.includes('.') ? pathname : '/index.html'}`;
      return route.fulfill(existsSync(path) ? { path } : { status: 404 });
    }
    // The web view shows the carrier's pictures and pages, but may not read its replies.
    if (origin !== WEB_VIEW && ['fetch', 'xhr'].includes(request.resourceType())) return route.abort();
    const reply = await reach(carrier, origin === WEB_VIEW ? searchParams.get('u')! : href, { headers: request.headers() });
    return route.fulfill({
      status: reply.status,
      headers: Object.fromEntries(reply.headers),
      body: Buffer.from(await reply.arrayBuffer()),
    });
  });
  return calls;
}

/** The carrier is at the phone's home address, and nothing is anywhere else. */
async function reach(carrier: Carrier, url: string, request: RequestInit): Promise<Response> {
  return new URL(url).origin === settings.phoneHome ? carrier.fetch(new Request(url, request)) : new Response(null, { status: 502 });
}

function playedPlugins(carrier: Carrier): Record<string, Plugin> {
  const nothing = () => undefined;
  const granted = () => ({ receive: 'granted' });
  return {
    App: { getInfo: () => ({ id: config.appId, version: app.version }), toggleBackButtonHandler: nothing },
    Badge: { isSupported: () => ({ isSupported: true }), set: nothing },
    CapacitorHttp: {
      request: async ({ url, method, headers, data }) => {
        const reply = await reach(carrier, url, { method, headers, body: data });
        return { url, status: reply.status, headers: Object.fromEntries(reply.headers), data: (await reply.json()) as unknown };
      },
    },
    Device: {
      getId: () => ({ identifier: '5f2c9a7e41b0d368' }),
      getInfo: () => ({ platform: 'android', osVersion: '14', model: 'Phone', manufacturer: 'Maker' }),
    },
    Keyboard: { hide: nothing },
    NativeBiometric: { isAvailable: () => ({ isAvailable: false }) },
    Network: { getStatus: () => ({ connected: true, connectionType: 'wifi' }) },
    Preferences: store(),
    PushNotifications: { checkPermissions: granted, requestPermissions: granted, register: nothing },
    PushSetup: { check: () => ({ configured: false }) },
    SecureStoragePlugin: store(),
    Sim: { getCountry: () => ({ countryCode: 'ie' }) },
    SplashScreen: { hide: nothing },
    StatusBar: { setStyle: nothing },
  };
}

function store(): Plugin {
  const values = new Map<string, string>();
  return {
    keys: () => ({ value: [...values.keys()] }),
    get: ({ key }) => ({ value: values.get(key) ?? null }),
    set: ({ key, value }) => void values.set(key, value),
    remove: ({ key }) => void values.delete(key),
    clear: () => void values.clear(),
  };
}

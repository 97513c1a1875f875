import type { CapacitorConfig } from '@capacitor/cli';
import settings from './settings/local.json' with { type: 'json' };

export default {
  appId: settings.packageId,
  appName: 'Trevik',
  webDir: 'dist',
  // The bridge would log every call with its data, passwords and tokens among them.
  loggingBehavior: 'none',
  android: { minWebViewVersion: 119 },
  server: { errorPath: 'assets/cannot-start.html' },
  plugins: {
    // The phone makes the app's requests: the backend allows no web view's origin to read its replies.
    CapacitorHttp: { enabled: true },
    PushNotifications: { presentationOptions: ['badge', 'sound', 'banner', 'list'] },
    // The longest it stays; the app takes it away as soon as it has something to show.
    SplashScreen: { launchShowDuration: 3000 },
  },
} satisfies CapacitorConfig;

// What can be checked of the phone projects without compiling them: they are synced, and agree with the settings and the plugins.
import { readFileSync } from 'node:fs';
import config from '../capacitor.config.ts';
import app from '../package.json' with { type: 'json' };
import settings from '../settings/local.json' with { type: 'json' };
import { buildApp } from './build.ts';
import { run } from './run.ts';

/** What the app must declare for the way it uses a plugin. Android ends in a refusal without it, iOS in a crash or a rejected upload. */
const NEEDS: Record<string, { android?: string[]; ios?: string[] }> = {
  '@capacitor/core': { android: ['INTERNET'], ios: ['LocalNetwork'] },
  '@capacitor/barcode-scanner': { android: ['CAMERA'], ios: ['Camera'] },
  '@capacitor/camera': { android: ['CAMERA'], ios: ['Camera', 'PhotoLibrary', 'PhotoLibraryAdd'] },
  '@capacitor/geolocation': {
    android: ['ACCESS_COARSE_LOCATION', 'ACCESS_FINE_LOCATION'],
    ios: ['LocationWhenInUse', 'LocationAlwaysAndWhenInUse'],
  },
  '@capacitor/push-notifications': { android: ['POST_NOTIFICATIONS'] },
  '@capgo/capacitor-native-biometric': { android: ['USE_BIOMETRIC'], ios: ['FaceID'] },
  '@ebarooni/capacitor-calendar': { ios: ['CalendarsWriteOnlyAccess'] },
};

/** The committed files that a sync writes. */
const GENERATED = ['android/capacitor.settings.gradle', 'android/app/capacitor.build.gradle', 'ios/App/CapApp-SPM/Package.swift'];

const GRADLE = 'android/app/build.gradle';
const MANIFEST = 'android/app/src/main/AndroidManifest.xml';
const XCODE = 'ios/App/App.xcodeproj/project.pbxproj';
const INFO = 'ios/App/App/Info.plist';
const ENTITLEMENTS = 'ios/App/App/App.entitlements';

const read = (file: string) => readFileSync(file, 'utf8');
const needs = Object.entries(NEEDS).flatMap(([plugin, need]) => (plugin in app.dependencies ? need : []));
const oldest = (browser: string) => app.browserslist.flatMap((line) => (line.startsWith(`${browser} >= `) ? line.split(' ')[2] : []));

/** Links to the delivery site open the app, and so do those of the backend's e-mails. An empty one is the local carrier, which has none. */
const linkHosts = [
  ...Object.values(settings.deliveryHosts),
  ...Object.values(settings.backends).map((backend) => backend && new URL(backend).host),
].filter(Boolean);

/** In each file, the pattern must find exactly these values. */
const AGREEMENTS: [what: string, file: string, pattern: RegExp, values: string[]][] = [
  ['permission', MANIFEST, /<uses-permission android:name="android\.permission\.(\w+)"/g, needs.flatMap(({ android = [] }) => android)],
  ['usage text', INFO, /<key>NS(\w+)UsageDescription<\/key>\s*<string>[^<]/g, needs.flatMap(({ ios = [] }) => ios)],
  ['link host', MANIFEST, /android:host="(.+?)"/g, linkHosts],
  ['link host', ENTITLEMENTS, /applinks:(.+?)</g, linkHosts],
  ['identifier', GRADLE, /applicationId "(.+)"/g, [settings.packageId]],
  ['identifier', XCODE, /PRODUCT_BUNDLE_IDENTIFIER = (.+);/g, [settings.packageId]],
  ['version', GRADLE, /versionName "(.+)"/g, [app.version]],
  ['version', XCODE, /MARKETING_VERSION = (.+);/g, [app.version]],
  ['oldest iOS', XCODE, /IPHONEOS_DEPLOYMENT_TARGET = (.+);/g, oldest('ios')],
];

const problems = AGREEMENTS.flatMap(([what, file, pattern, values]) => {
  const found = [...read(file).matchAll(pattern)].map(([, value]) => value);
  return [
    ...values.filter((value) => !found.includes(value)).map((value) => `${file} lacks the ${what} ${value}`),
    ...found.filter((value) => !values.includes(value)).map((value) => `${file} has the ${what} ${value}, which nothing asks for`),
  ];
});
if (!oldest('chrome').includes(String(config.android.minWebViewVersion))) {
  problems.push('capacitor.config.ts and the browserslist of package.json name different oldest web views');
}

const committed = GENERATED.map(read);
await buildApp();
if ((await run('cap', ['sync'])) !== 0) problems.push('cap sync has failed');
for (const [index, file] of GENERATED.entries())
  if (read(file) !== committed[index]) problems.push(`cap sync has changed ${file}: commit it`);

for (const problem of new Set(problems)) console.error(problem);
process.exit(problems.length > 0 ? 1 : 0);

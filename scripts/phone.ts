// Builds the app, puts it into the project for "android" or "ios", and opens that in Android Studio or Xcode.
import { buildApp } from './build.ts';
import { run } from './run.ts';

const platform = process.argv[2];

await buildApp();
process.exit((await run('cap', ['sync', platform])) || (await run('cap', ['open', platform])));

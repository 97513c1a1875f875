import { watch } from 'node:fs';
import { joinLabels } from './labels.ts';
import { run } from './run.ts';

joinLabels();
watch('src/labels', { recursive: true }, () => {
  try {
    joinLabels();
  } catch (error) {
    console.error(error);
  }
});

// The carrier starts anew when its code changes; the app's server passes on to it what isn't the app's own.
await Promise.race([
  run('node', ['--watch', 'carrier/main.ts', '4201']),
  run('ng', ['serve', '--port', '4200', '--proxy-config', 'scripts/dev-proxy.json']),
]);
process.exit();

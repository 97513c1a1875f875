import { join } from 'node:path';
import { parseArgs } from 'node:util';
import { createCarrier } from './carrier.ts';
import type { Fault } from './faults.ts';
import { serveCarrier } from './serve.ts';
import type { MaintenanceNotice } from './state/notices.ts';
import { announceUpdate, newestRelease } from './state/releases.ts';

const { positionals, values } = parseArgs({
  allowPositionals: true,
  options: {
    fault: { type: 'string', multiple: true },
    host: { type: 'string' },
    app: { type: 'string' },
    maintenance: { type: 'string' },
    update: { type: 'string' },
  },
});
process.chdir(join(import.meta.dirname, '..'));

const carrier = createCarrier({
  print: (line) => console.log(line),
  app: values.app,
  faults: Object.fromEntries(values.fault?.map((fault) => fault.split('=') as [string, Fault]) ?? []),
  maintenance: values.maintenance?.toUpperCase() as MaintenanceNotice['typeDownOrNotify'] | undefined,
});
if (values.update) announceUpdate(newestRelease(carrier.state), values.update === 'mandatory' ? 'M' : 'O');
const { url } = await serveCarrier(carrier, Number(positionals[0] ?? process.env['PORT'] ?? 4200), values.host);
console.log(`\n  Trevik is at ${url}\n`);

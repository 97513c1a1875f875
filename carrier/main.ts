import { join } from 'node:path';
import { parseArgs, styleText } from 'node:util';
import { createCarrier } from './carrier.ts';
import type { Fault } from './faults.ts';
import { serveCarrier } from './serve.ts';
import type { MaintenanceNotice } from './state/notices.ts';
import { isMessage } from './state/outbox.ts';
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
  print: (line) => console.log(isMessage(line) ? `\n  ${styleText(['bold', 'yellow'], line)}\n` : styleText('dim', line)),
  app: values.app,
  faults: Object.fromEntries(values.fault?.map((fault) => fault.split('=') as [string, Fault]) ?? []),
  maintenance: values.maintenance?.toUpperCase() as MaintenanceNotice['typeDownOrNotify'] | undefined,
});
if (values.update) announceUpdate(newestRelease(carrier.state), values.update === 'mandatory' ? 'M' : 'O');
const { url } = await serveCarrier(carrier, Number(positionals[0] ?? process.env['PORT'] ?? 4200), values.host);
console.log(`
  Trevik is at ${styleText('bold', url)}

  Track the shipment 1234567890, or sign in as ann@trevik.example with the password Trevik-2026.
  No SMS or e-mail is really sent: their codes and links appear here.
  More to try is in carrier/README.md.
`);

import { createAdaptorServer } from '@hono/node-server';
import { once } from 'node:events';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { Carrier } from './carrier.ts';

export interface Running {
  readonly url: string;
  readonly close: () => void;
}

/** Puts a carrier on a port: the given one, else the next free one; any free one for 0. Other machines reach it only with a `host` like 0.0.0.0. */
export async function serveCarrier(carrier: Carrier, port = 0, host = 'localhost'): Promise<Running> {
  const server = createAdaptorServer({ fetch: carrier.fetch }) as Server;
  for (let next = port; !server.listening; next++) {
    server.listen(next, host);
    await once(server, 'listening').catch((error: NodeJS.ErrnoException) => {
      if (error.code !== 'EADDRINUSE') throw error;
    });
  }
  return {
    url: `http://localhost:${(server.address() as AddressInfo).port}`,
    close: () => {
      server.close();
      server.closeAllConnections();
    },
  };
}

import { inject, Injectable } from '@angular/core';
import { Failure } from '../core/failure';
import { settings } from '../core/settings';
import { DeviceInfo } from '../platform/device-info';
import { ApiStatusConstants } from './api-constants';
import { decryptDataAES } from './crypto-util';
import { SecurityService } from './security.service';

/** Talks to the backend. Whatever fails is a `Failure`: `code` is the text that callers compare, `detail` the reply. */
@Injectable({ providedIn: 'root' })
export class HttpService {
  private readonly device = inject(DeviceInfo);
  private readonly security = inject(SecurityService);

  /** Ends with the reply's body. */
  async request<T>(method: string, service: string, data?: object, parameters?: object): Promise<T> {
    const { provider, clientId, accessToken } = this.security.secureData();
    const { appVersion } = this.device;
    const response = await fetch(`/access/access/${settings.publicPackageId}?appVersion=${appVersion}&service=${service}-${method}`, {
      method: 'POST',
      headers: {
        'content-Type': 'application/json',
        authorization: (await decryptDataAES(settings.apiKey, settings.cryptoViApi)).slice(3),
      },
      body: JSON.stringify({
        service,
        method,
        authentication: { provider, login: clientId, token: accessToken },
        data: { ...data, parameters, appVersion },
      }),
      signal: AbortSignal.timeout(20_000),
    });
    const reply = await response.json();
    if (!response.ok) throw new Failure(reply.error ?? ApiStatusConstants.SERVER_ERROR, reply);
    return reply;
  }

  /** The same for what creates a shipment or books its pickup: it may take longer, and carries a transaction id. */
  requestSC<T>(method: string, service: string, data?: object, parameters?: object): Promise<T> {
    return this.request(method, service, data, parameters);
  }
}

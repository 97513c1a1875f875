import { inject, Injectable } from '@angular/core';
import dayjs from '@app/core/utils/dayjs';
import { Globals } from '@app/core/globals/globals';
import { DeviceInfo } from '@app/platform/device-info';
import { SecurityService } from '@app/services/session/security.service';

/** The body of every request. */
export interface RequestEnvelope {
  service: string;
  method: string;
  authentication: { provider: string; login: string; token: string | null };
  data: object;
}

/** Puts what a service asks into the form that the backend reads. */
@Injectable({ providedIn: 'root' })
export class RequestEnvelopes {
  private readonly device = inject(DeviceInfo);
  private readonly globals = inject(Globals);
  private readonly security = inject(SecurityService);

  build(method: string, service: string, data?: object, parameters?: object): RequestEnvelope {
    const { provider, clientId, accessToken } = this.security.secureData();
    return {
      service,
      method,
      authentication: { provider, login: clientId, token: accessToken },
      data: data ? this.complete(data, parameters) : { parameters: parameters ?? null, timezoneOffset: '', appVersion: '', UIClient: '' },
    };
  }

  /** Adds what the backend wants to know each time; a list has no room for it. */
  private complete(data: { timezoneOffset?: string; UIClient?: string }, parameters?: object): object {
    if (Array.isArray(data)) return data;
    return {
      ...data,
      ...(parameters && { parameters }),
      timezoneOffset: data.timezoneOffset || dayjs().format('Z'),
      appVersion: this.device.appVersion,
      UIClient: data.UIClient || this.globals.generalSettings().UIClient,
    };
  }
}

import { InterpolationParameters } from '@ngx-translate/core';

// Label files are flat and hold only texts, so one key always gives one text.
declare module '@ngx-translate/core' {
  interface TranslateService {
    instant(key: string, values?: InterpolationParameters): string;
  }
}

import { readFile } from 'node:fs/promises';
import { contactsOf } from '../data/contacts.ts';
import { HOME_COUNTRIES, isHomeCountry } from '../data/countries.ts';
import { legalInfo } from '../data/legal.ts';
import { textOf } from '../data/texts.ts';
import { consentPage } from '../pages/consent.ts';
import { infoAlerts } from '../state/info-alerts.ts';
import type { State } from '../state/state.ts';
import type { OperationRequest, Operations } from './operation.ts';

/** The country that is asked about may be another than the user's. */
const contacts = ({ data }: OperationRequest<{ countryCode: string; parameters?: { countryCode?: string } }>) => {
  const code = (data.parameters?.countryCode ?? data.countryCode).toUpperCase();
  return isHomeCountry(code) ? contactsOf(code) : [];
};

const alerts = ({ data }: OperationRequest<{ countryCd: string }>, state: State) => infoAlerts(state).get(data.countryCd) ?? [];

/** The app's own files, as far as there is one for a language of the country. */
const labels = async ({ data }: OperationRequest<{ countryCode: string }>) => {
  const languages = isHomeCountry(data.countryCode) ? HOME_COUNTRIES[data.countryCode] : ['en'];
  const files = languages.map(async (languageCd) => {
    const file = await readFile(`src/assets/labels/${languageCd}.json`, 'utf8').catch(() => '{}');
    return Object.entries(JSON.parse(file) as Record<string, string>).map(([labelKey, labelValue]) => ({
      _id: `${languageCd}-${labelKey}`,
      languageCd,
      labelKey,
      labelValue,
    }));
  });
  return (await Promise.all(files)).flat();
};

const shipmentLabels = async ({ data, origin }: OperationRequest<{ langCd: string; type: string; labelKey: string }>) => {
  const { langCd, type, labelKey } = data;
  const labelValue = type === 'CONSENT' ? await consentPage(labelKey, langCd) : textOf(type, labelKey, origin);
  return labelValue ? [{ _id: labelKey, labelKey, labelValue }] : [];
};

export const textOperations: Operations = {
  'common/contacts': contacts,
  'common/infoAlertMessages': alerts,
  'common/labels': labels,
  'common/legalInfo': ({ data, origin }: OperationRequest<{ countryCode: string }>) => legalInfo(data.countryCode, origin),
  'shipments/shipmentLabels': shipmentLabels,
};

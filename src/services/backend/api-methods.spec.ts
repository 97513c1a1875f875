import { operations } from '../../../carrier/operations/index.ts';
import * as ApiMethods from './api-methods';

/** A method's service by the beginning of its constant's name; the first that fits counts. */
const SERVICES: [RegExp, string][] = [
  [/^(COMMON|LABELS)_|^SHIPMENTS_METHOD_ITEMS$/, ApiMethods.COMMON_SERVICE],
  [/^REGISTRATION_/, ApiMethods.REGISTRATION_SERVICE],
  [/^(RATES|ULVO)_/, ApiMethods.RATES_SERVICE_NAME],
  [/^NOTIFICATIONS_/, ApiMethods.NOTIFICATIONS_SERVICE],
  [/./, ApiMethods.SHIPMENTS_SERVICE],
];

const sent = Object.entries(ApiMethods)
  .filter(([name]) => !/_SERVICE(_NAME)?$/.test(name))
  .map(([name, method]) => `${SERVICES.find(([pattern]) => pattern.test(name))?.[1]}/${method}`);

it('the local carrier answers every operation that the app can send', () => {
  expect(sent.filter((name) => !operations.has(name))).toEqual([]);
});

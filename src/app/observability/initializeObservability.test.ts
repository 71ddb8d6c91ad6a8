import { ApolloError } from '@apollo/client/errors';
import { createService, received } from '@ledgora/local-service';
import { debugStore, Observability } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { AuthChallengeCancelledError } from '#core/errors';
import { initializeObservability } from './initializeObservability';

const service = createService();
const at = (host: string, count = 0) => received(service, host, count);
const cancelled = new AuthChallengeCancelledError('cancelled');

beforeAll(() => {
  deviceSimulator.network.connect(service.fetch);
  deviceSimulator.locales.set(['', 'de-DE', 'en-US']);
  Observability.logger.info({ tags: [], message: 'too early' });
  initializeObservability();
});

test('the app reports its version and its start', async () => {
  expect(debugStore.events.value.map(({ description }) => description)).toEqual([
    '🚀 Observability client started',
    '🚀 InternalMeter started',
    '🚀 InternalLogger started',
  ]);
  expect(debugStore.canCopy.value).toBe(true);
  expect(debugStore.events.value[0]?.data).toMatchObject({
    application: {
      name: 'Ledgora',
      useragent: expect.stringContaining('Vendrix Banking/Android/'),
      os: 'android',
      deviceLocale: 'de-DE',
      buildNumber: 1,
    },
  });
  expect(await at('metrics', 1)).toMatchObject([
    { type: 'setup', metricsConfig: { serviceName: 'cofferly', environment: 'production' } },
  ]);
});

const refused = (statusCode: number) =>
  new ApolloError({ networkError: Object.assign(new Error('refused'), { statusCode }) });

test.each([
  ['a lost connection', new TypeError('Network request failed'), 'nothing'],
  ['an aborted request', Object.assign(new Error(), { name: 'AbortError' }), 'nothing'],
  ['a broken server', refused(503), 'nothing'],
  ['a lapsed sign-in', refused(401), 'breadcrumb'],
  ['a store that owes money', refused(402), 'breadcrumb'],
  ['a refused access', refused(403), 'breadcrumb'],
  ['a sign-in that was broken off', new ApolloError({ networkError: cancelled }), 'breadcrumb'],
  ['a missing page', refused(404), 'report'],
  ['a wrong answer', new ApolloError({ graphQLErrors: [{ message: 'no' }] }), 'report'],
  ['an error without a cause', undefined, 'report'],
])('%s leaves in the crash reporter: %#', async (message, error, left) => {
  const reports = (await at('crash')).length;
  const { crashReporter } = deviceSimulator;
  const breadcrumbs = crashReporter.breadcrumbs.length;
  Observability.logger.error({ tags: ['Cards'], message, error, metadata: { try: 1 } });

  expect(debugStore.events.value[0]).toMatchObject({ title: `\u26D4 - ${message}` });
  const expected = reports + (left === 'report' ? 1 : 0);
  expect(await at('crash', expected)).toHaveLength(expected);
  expect(crashReporter.breadcrumbs.slice(breadcrumbs)).toEqual(
    left === 'breadcrumb'
      ? [
          expect.objectContaining({
            message,
            metadata: { try: 1, originalLevel: 'ERROR', tag: 'Cards', level: 'WARN', source: 'RN' },
          }),
        ]
      : [],
  );
});

test('a measurement is exported and logged', async () => {
  Observability.meter.increment({ name: 'logins', attributes: { way: 'push' } });
  expect(debugStore.events.value[0]).toMatchObject({
    description: '🔍 OpenTelemetry Event: logins - 1 🔍',
    data: { metadata: { attributes: { way: 'push' }, value: 1 } },
  });
  expect((await at('metrics', 2)).at(-1)).toMatchObject({
    name: 'logins',
    attributes: { way: 'push', os: 'android', os_version: '15' },
  });
});

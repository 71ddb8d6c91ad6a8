/*
 * Runs log lines through a real client and InternalLogger, and checks what comes out at the
 * handlers. Results are read from the debugger's store, from a Recorder, or from the local service
 * that receives crash reports. Starting a client logs lines too, so the tests either clear the
 * earlier events or look at the last ones only.
 */
import { ApolloError } from '@apollo/client/errors';
import { createService, received } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import {
  BugsnagLogHandler,
  DebuggerLogHandler,
  debugStore,
  InternalLogger,
  type LogHandler,
  type LogHandlerEvent,
  MobileObservabilityClient,
  NoOpLoggerService,
  NoOpUpdateGlobals,
  ObservabilityEnvironment,
} from '../index';

const { application } = NoOpLoggerService.Instance().startOptions;
/**
 * Shared by all tests in the file, hence the clean-up before each of them.
 */
const service = createService();
const reports = (count: number) => received(service, 'crash', count);

beforeEach(async () => {
  deviceSimulator.reset();
  deviceSimulator.network.connect(service.fetch);
  debugStore.clearEvents();
  // Awaited, so that reports of an earlier test are gone before the next one counts its own.
  await service.fetch(new Request('http://crash.ledgora.localhost/', { method: 'DELETE' }));
});

/**
 * Builds a production logger with the given handlers and starts the client, so a test begins after
 * the start-up lines have been logged.
 */
function startClient(...handlers: LogHandler[]) {
  const client = new MobileObservabilityClient();
  client.bindLogger(
    new InternalLogger({
      environment: ObservabilityEnvironment.Production,
      application,
      devOptions: { handlersDisabled: false, tags: [] },
      handlers,
    }),
  );
  client.start();
  return client;
}

/**
 * Keeps each event that it receives, and can be told to fail.
 */
class Recorder implements LogHandler {
  readonly className = 'Recorder';
  /**
   * Sets the nine lowest bits, which include those of the footprints 18 and 264 in core.test.ts.
   */
  readonly footprint = 511;
  readonly globals = NoOpUpdateGlobals.Instance();
  readonly events: LogHandlerEvent[] = [];
  constructor(private readonly fail?: () => Promise<void>) {}
  handleEvent(event: LogHandlerEvent) {
    // Recorded before the failure, so a failing recorder still holds the event.
    this.events.push(event);
    // Without a fail function the result is a resolved promise. One that throws makes this method
    // throw at once, while an async one gives a rejected promise, so both kinds of failure can be
    // tested.
    return this.fail?.() ?? Promise.resolve();
  }
  async flush() {}
}

test('a log line reaches the debugger and the crash reporter, each in its own format', async () => {
  const { logger } = startClient(new DebuggerLogHandler(), new BugsnagLogHandler({ application }));
  // Removes the start-up lines, as the expectations below list the exact number of entries.
  debugStore.clearEvents();
  deviceSimulator.crashReporter.breadcrumbs = [];

  logger.debug({ tags: ['Cards'], message: 'unheard' });
  // The blank tag is left out, so the three tags become `Cards::lock`.
  logger.warn({ tags: ['Cards', ' ', 'lock'], message: 'Slow', metadata: { ms: 900 } });
  logger.error({ tags: ['Cards', 'lock'], message: 'Failed', error: new RangeError('no card') });

  // The newest entry comes first. The array must match in length as well, which proves that the
  // debug line was not stored.
  expect(debugStore.events.value).toMatchObject([
    { title: '\u26D4 - Failed', data: { level: 'ERROR', error: { message: 'no card' } } },
    { type: '\u{1F5A8}\uFE0F - Cards::lock', title: '\u26A0\uFE0F - Slow', description: 'Slow' },
  ]);
  // Only the error becomes a report of its own. The warning travels with it as a breadcrumb.
  expect(await reports(1)).toMatchObject([
    {
      severity: 'error',
      context: 'Cards::lock',
      errors: [{ errorMessage: 'no card' }],
      metadata: {
        Log: { Tag: 'Cards::lock', Message: 'Failed' },
        build: { buildVersion: 'unknown', extras: '{}' },
      },
      breadcrumbs: [
        {
          message: 'Slow',
          metadata: { ms: 900, tag: 'Cards::lock', level: 'WARN', source: 'RN' },
        },
      ],
    },
  ]);
});

test('a handler that fails is reported and doesn’t affect the others', async () => {
  const after = new Recorder();
  const { logger } = startClient(
    new Recorder(async () => {
      throw new Error('full');
    }),
    new Recorder(() => {
      throw new Error('broken');
    }),
    after,
  );
  // Empties the array in place, because the field is readonly.
  after.events.length = 0;
  // Both handlers also fail when the client logs its start.
  await reports(4);
  // Must follow the wait above; a start-up report that arrived after the deletion would be counted
  // below.
  await service.fetch(new Request('http://crash.ledgora.localhost/', { method: 'DELETE' }));

  logger.error({ tags: ['A'], message: 'lost' });
  // The line has no error, and the handler still gets one: undefined turned into text gives both
  // its name and its message, as in coerceThrowableToError.
  expect(after.events).toMatchObject([{ error: { name: 'undefined', message: 'undefined' } }]);
  // The order is not that of the handlers: the one that throws directly is reported before the one
  // whose promise rejects.
  expect(await reports(2)).toMatchObject([
    { errors: [{ errorMessage: 'broken' }] },
    {
      errors: [{ errorMessage: 'full' }],
      metadata: { Log: { 'Initial context': 'LogTheLogger' } },
    },
  ]);
});

test('a failed request is reported with its cause', () => {
  const recorder = new Recorder();
  const { logger } = startClient(recorder);
  const networkError = new Error('offline');
  const graphQLErrors = [{ message: 'no', path: ['cards'], extensions: { code: 'X' } }];
  for (const error of [
    new ApolloError({ networkError }),
    new ApolloError({ graphQLErrors }),
    new ApolloError({ errorMessage: 'empty' }),
  ])
    logger.error({ tags: [], message: 'm', error });
  // Takes the last three events and so skips the start-up lines.
  const causes = recorder.events.slice(-3).map(({ error }) => error?.cause);
  // A network error becomes the cause as it is, and a GraphQL error is wrapped with its index and
  // path. With neither, the cause is the ApolloError itself.
  expect(causes).toEqual([
    networkError,
    expect.objectContaining({
      name: 'GraphQLFormattedError',
      metadata: expect.objectContaining({ index: 0, path: ['cards'] }),
    }),
    expect.any(ApolloError),
  ]);
});

test('every crash report contains the app’s context', async () => {
  const { globals, logger } = startClient(new BugsnagLogHandler({ application }));
  globals.addFlags([
    { type: 'Feature', key: 'wires', variant: true },
    { type: 'Beta', key: 'cash', variant: null },
  ]);
  // Removes `cash`, so only the Feature flag is left in the report.
  globals.clearFlags('Beta');
  globals.setId({ type: 'shop', value: 1 });
  // Replaces the 1 set before, so both the id and the URL in the report end up with 42.
  globals.setId({ type: 'shop', value: '42' });
  globals.setId({ type: 'account', value: '' });
  globals.setOther({ businessId: '7' });
  logger.error({ tags: ['A'], message: 'm' });
  const [{ metadata, featureFlags, user }] = await reports(1);
  expect(featureFlags).toEqual({ 'Feature: wires': 'true' });
  // No id of type user has been set, and the report shows a placeholder for it.
  expect(user).toEqual({ id: 'n/a' });
  expect(metadata.error_source).toEqual({
    account_id: '',
    businessId: '7',
    shop_id: '42',
    shops_internal_url: expect.stringMatching(/\/services\/internal\/shops\/42$/),
  });
});

test('a service can be bound only once', () => {
  const recorder = new Recorder();
  const client = startClient(recorder);
  const { logger } = client;
  // The refused bind still returns the client, so start can be chained. Both calls log a warning
  // through the first logger.
  client.bindLogger(NoOpLoggerService.Instance()).start();
  expect(client.logger).toBe(logger);
  expect(recorder.events.slice(-2).map(({ message }) => message)).toEqual([
    'Logger with InternalLogger already bound',
    'Observability client already started',
  ]);
});

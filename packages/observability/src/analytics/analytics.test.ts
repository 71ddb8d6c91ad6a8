import { until } from '@ledgora/local-service';
import { deviceSimulator, keyStore } from '@ledgora/platform';
import {
  type Application,
  EventProcessingProtoAnalyticHandler,
  IdType,
  InMemoryUpdateGlobals,
  InternalAnalytics,
  ObservabilityEnvironment,
  ProtoAnalyticHandler,
  UserType,
} from '../index';
import { BatchMiddleware } from './BatchMiddleware';
import { getBuildVersionParts } from './envelope';
import { getInteractionKindFromType } from './jorvProtoEvent';
import type { ProtoRecord } from './protoHandlers';

const application = { name: 'Ledgora', os: 'android', buildVersion: '7.12' } as Application;
const environment = ObservabilityEnvironment.Production;
const settle = () => new Promise((resolve) => setTimeout(resolve, 5));
const start = (...handlers: InternalAnalytics['startOptions']['handlers'][number][]) => {
  const failures: string[] = [];
  const logger = { error: ({ message }: { message: string }) => failures.push(message) };
  const devOptions = { handlersDisabled: false };
  const options = { environment, application, devOptions, handlers };
  return { analytics: new InternalAnalytics(options, logger as never), failures };
};
afterEach(() => deviceSimulator.reset());

test('events are sent with the screen, the phone and the user', async () => {
  const records: ProtoRecord[] = [];
  const sink = { enqueue: async (record: ProtoRecord) => void records.push(record) };
  const handler = new EventProcessingProtoAnalyticHandler({ environment, application, sink });
  const { analytics, failures } = start(handler);
  const globals = InMemoryUpdateGlobals.Instance();
  globals.setId({ type: IdType.Shop, value: 101 });
  globals.setUserType(UserType.Merchant);
  globals.setScreenDimensions({ width: 800, height: 800 });

  const press = { componentType: 'Button', interactionType: 'Click', trackingName: 'Pay' };
  analytics.trackUserInteraction({ screenName: 'Card', ...press });
  analytics.trackScreenView({ screenName: 'Card', eventCreatedAt: 0 });
  analytics.trackUserInteraction({ screenName: 'Card', ...press });
  analytics.track({ custom: 1, '@handlerMetadata': { urgent: true } });
  await until(() => records.length === 3 && failures.length > 0);

  expect(failures).toEqual([expect.stringContaining('Screen view token not found')]);
  expect(records.map(({ event }) => event.payload)).toMatchObject([
    {
      eventType: 'EVENT_TYPE_NATIVE_SCREEN_VIEW',
      viewContext: { clientCreatedAt: '1970-01-01T00:00:00.000Z' },
    },
    { dataNativeInteraction: { kind: 'INTERACTION_KIND_PRESS', elementName: 'Pay' } },
    {},
  ]);
  expect(records[2]?.event).toMatchObject({
    payload: { custom: 1 },
    handlerMetadata: { urgent: true },
  });
  expect(records[2]?.event.payload).not.toHaveProperty('@handlerMetadata');
  expect(records[0]?.envelope).toMatchObject({
    shop: { id: expect.stringContaining('101') },
    user: { type: 'USER_TYPE_MERCHANT', isVendrixEmployeeImpersonation: false },
    client: { native: { screenOrientation: 'SCREEN_ORIENTATION_PORTRAIT', buildVersionMinor: 12 } },
    userConsents: undefined,
  });
});

test('events that couldn’t be sent are sent after the next start', async () => {
  await keyStore.removeItem('observability.proto-ts.events');
  const options = { environment, application, retryOptions: { maxRetries: 0 } };
  const lost = async () => {
    throw new Error('no network');
  };
  const first = start(new ProtoAnalyticHandler({ ...options, producer: lost }));
  first.analytics.track({ n: 1 });
  await settle();
  first.analytics.flush();
  await until(() => first.failures.length > 0);
  expect(first.failures).toEqual(['[ProtoAnalyticHandler] Failed to flush']);

  const sent: unknown[] = [];
  const producer = async (envelopes: readonly { event?: unknown }[]) =>
    void sent.push(...envelopes.map(({ event }) => event));
  const next = start(new ProtoAnalyticHandler({ ...options, producer }));
  next.analytics.track({ n: 2 });
  await settle();
  next.analytics.flush();
  await until(() => sent.length > 0);
  next.analytics.flush();
  await until(() => sent.length > 1);
  expect(sent).toEqual([{ n: 1 }, { n: 2 }]);
});

test('events are sent in batches, and none of them twice if a batch fails', async () => {
  const waiting = [1, 2, 3, 4, 5].map((n) => ({ event: n }));
  await keyStore.setItem('observability.proto-ts.events', JSON.stringify(waiting));
  const batches: unknown[] = [];
  const producer = async (envelopes: readonly { event?: unknown }[]) => {
    batches.push(envelopes.map(({ event }) => event));
    if (batches.length === 2) throw new Error('no network');
  };
  const handler = new ProtoAnalyticHandler({
    environment,
    application,
    producer,
    batchOptions: { batchSize: 2 },
    retryOptions: { maxRetries: 0 },
  });
  await expect(handler.flush()).rejects.toThrow('no network');
  await handler.flush();
  expect(batches).toEqual([[1, 2], [3, 4], [3, 4], [5]]);
});

test('with a queue size of one, events are sent at once', async () => {
  const queued = jest.spyOn(BatchMiddleware.prototype, 'do');
  const producer = jest.fn(async () => {});
  const batchOptions = { maxQueueSize: 1 };
  start(
    new ProtoAnalyticHandler({ environment, application, producer, batchOptions }),
  ).analytics.track({});
  await until(() => producer.mock.calls.length > 0);
  expect(producer).toHaveBeenCalledTimes(1);
  expect(queued).not.toHaveBeenCalled();
});

test.each([
  ['7.12', [7, 12, 0]],
  ['10.3.1-rc2', [10, 3, 1]],
  ['abc', [0, 0, 0]],
])('version %s', (version, parts) => {
  expect(Object.values(getBuildVersionParts(version))).toEqual(parts);
});

test('an unknown interaction gets a type, too', () => {
  expect(getInteractionKindFromType('toString')).toBe('INTERACTION_KIND_OTHER');
});

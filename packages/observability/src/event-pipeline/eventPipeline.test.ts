/*
 * Tests the sending of events from the client down to the request, with a local service in place
 * of the edge and a simulated network. Each test starts with a new service and a fake clock, and
 * may then replace the network or the service's answer. The retry tests move the clock themselves,
 * since otherwise the pauses would never end. The consent test uses a producer of its own, because
 * it needs only the order in which events leave the middleware.
 */
import { createService } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import {
  ConsentTrackingMiddleware,
  ConsentTrackingProvider,
  type Middleware,
  type PipelineEvent,
  RetryMiddleware,
  Velotrax,
  VelotraxRetriesExceededError,
  VelotraxUnableToProduceError,
} from './index';

const edge = 'http://events.ledgora.localhost';
let service: ReturnType<typeof createService>;
/**
 * Calls the service directly and not through the simulated network, so a test can still query it
 * after changing the network.
 */
const ask = (path: string, init?: RequestInit) => service.fetch(new Request(edge + path, init));
const received = async () => (await ask('/')).json();
const answerWith = (answer: { status: number; text?: string }) =>
  ask('/answer', { method: 'PUT', body: JSON.stringify(answer) });

beforeEach(() => {
  service = createService();
  deviceSimulator.reset();
  deviceSimulator.network.connect(service.fetch);
  // Date is faked too, so times can be compared exactly. setImmediate has to stay real: outcomeOf
  // uses it to let pending promises continue while the clock stands still.
  jest.useFakeTimers({ doNotFake: ['queueMicrotask', 'nextTick', 'setImmediate'] });
});
afterEach(() => jest.useRealTimers());

const client = (...middleware: Middleware[]) =>
  Velotrax.createHttpProducer({ production: true, middleware });
/**
 * The payload has one value for each rule of the format: NaN becomes null in JSON, an undefined
 * value disappears, and the keys of an inner record aren't converted.
 */
const event = (changes: Partial<PipelineEvent> = {}): PipelineEvent => ({
  schemaId: 'ledgora_mobile_screen_view/1.1',
  payload: {
    identityUuid: 'u',
    shopId: Number.NaN,
    xCoord: 1,
    absent: undefined,
    inner: { aB: 1 },
  },
  ...changes,
});

test('an event is sent in the edge’s format', async () => {
  // The clock doesn't move during the test, so the times of creation and sending are equal.
  jest.setSystemTime(1735689600000);
  await expect(
    client().produce(event({ metadata: { userAgent: 'Phone', clientMessageId: 'mine' } })),
  ).resolves.toEqual({ status: 200 });
  // The caller's id wins over the generated one, as the event's own metadata is spread last. The
  // user agent is missing from the metadata because it travels only as a header.
  expect(await received()).toEqual([
    {
      schema_id: 'ledgora_mobile_screen_view/1.1',
      payload: { identity_uuid: 'u', shop_id: null, x_coord: 1, inner: { aB: 1 } },
      metadata: { client_message_id: 'mine', event_created_at_ms: 1735689600000 },
      headers: expect.objectContaining({
        'content-type': 'application/json; charset=utf-8',
        'user-agent': 'Phone',
        'x-velotrax-edge-client-message-id': 'mine',
        'x-velotrax-edge-event-created-at-ms': '1735689600000',
        'x-velotrax-edge-event-sent-at-ms': '1735689600000',
      }),
    },
  ]);
});

test('an event can keep its keys unchanged', async () => {
  await client().produce(event({ payload: { aB: 1 }, options: { convertEventCase: false } }));
  expect((await received())[0].payload).toEqual({ aB: 1 });
});

describe('retrying', () => {
  /** Skips all pauses, and returns their total length with the result. */
  async function outcomeOf(produced: Promise<unknown>) {
    // The clock is fake, so the difference is the time skipped below, not the time that the test
    // takes.
    const started = Date.now();
    // Turns a rejection into a value at once. Otherwise it could count as unhandled while the loop
    // is still running.
    const outcome = produced.then(
      () => undefined,
      (error: Error) => error,
    );
    let settled = false;
    void outcome.then(() => (settled = true));
    // Each round first lets real work finish and then moves the clock by 50 ms. A pause of 120 ms
    // therefore takes three rounds and counts as 150.
    while (!settled) {
      await new Promise((resolve) => setImmediate(resolve));
      // Checked again, since the promise may have settled during the wait. Time added after that
      // would make the result too long.
      if (!settled) jest.advanceTimersByTime(50);
    }
    return { error: await outcome, waited: Date.now() - started };
  }

  test('an unreachable edge is tried three times, with the same message id', async () => {
    const attempts: Request[] = [];
    // Takes the place of the service that beforeEach has connected.
    deviceSimulator.network.connect(async (request) => {
      attempts.push(request);
      return new Response('busy', { status: 503 });
    });
    const { error } = await outcomeOf(client(new RetryMiddleware()).produce(event()));
    expect(error).toBeInstanceOf(VelotraxRetriesExceededError);
    expect(error?.message).toMatch(
      /^Error: Retry count of 3 exceeded\. Failed with error: \n Retry count:1 Error msg:.*503.*\n Retry count:2 .*\n Retry count:3 .*\n Aborting request for \{"schemaId"/,
    );
    const id = 'x-velotrax-edge-client-message-id';
    expect(attempts).toHaveLength(3);
    // The id is added before the middleware runs, so the three attempts share it. An id made for
    // each attempt would give a size of 3.
    expect(new Set(attempts.map(({ headers }) => headers.get(id))).size).toBe(1);
  });

  test('an event is delivered once the edge answers again', async () => {
    const answers = [503, 200];
    deviceSimulator.network.connect(async () => new Response('', { status: answers.shift() }));
    const { error } = await outcomeOf(client(new RetryMiddleware()).produce(event()));
    expect(error).toBeUndefined();
    // An empty list shows that the 200 was used as well, so a second request was made.
    expect(answers).toEqual([]);
  });

  test.each([400, 429])('after the response %i there are no more retries', async (status) => {
    await answerWith({ status, text: 'unknown field' });
    const { error, waited } = await outcomeOf(client(new RetryMiddleware()).produce(event()));
    // Time passes in steps of 50 ms, so at most two steps, or 100 ms, are allowed.
    expect(waited).toBeLessThan(150);
    expect(error).toBeInstanceOf(VelotraxUnableToProduceError);
    expect(error?.message).toBe(
      `Error producing to the Velotrax Edge. Response received: {"status":${status},"message":"unknown field"}`,
    );
  });

  test('a lost connection is reported with the schemas of the lost events', async () => {
    deviceSimulator.network.set('off');
    // No retry middleware is used here, so the producer's error arrives without being wrapped.
    await expect(client().produce(event())).rejects.toMatchObject({
      name: 'VelotraxRequestError',
      message:
        'Error completing request. A network failure may have prevented the request from completing. Error: TypeError: Network request failed. Schemas: ledgora_mobile_screen_view/1.1',
    });
  });
});

test('events wait for the user’s consent, unless they are strictly necessary', async () => {
  // The provider reads this variable for every event, so assigning it later acts as the user's
  // decision.
  let consent: string[] = [];
  class Provider extends ConsentTrackingProvider {
    async annotateEvent(event: PipelineEvent) {
      return { ...event, metadata: { ...event.metadata, consent, consent_version: this.version } };
    }
    getRequiredConsentForEmission() {
      return ['analytics'];
    }
  }
  const sent: unknown[] = [];
  let isConnected = false;
  const producer = {
    produce: async (event: PipelineEvent) => sent.push(event.schemaId),
    async produceBatch({ events }: { events: readonly PipelineEvent[] }) {
      if (!isConnected) throw new Error('No connection');
      // Adds the batch as one nested list, which tells it apart from events that were sent singly.
      sent.push(events.map(({ schemaId }) => schemaId));
    },
  };
  const velotrax = new Velotrax(producer, [
    new ConsentTrackingMiddleware({
      provider: new Provider({ version: '1' }),
      isStrictlyNecessary: ({ schemaId }) => schemaId === 'necessary',
    }),
  ]);
  // Status 0 instead of an error: the event is held back, not lost.
  await expect(velotrax.produce(event({ schemaId: 'early' }))).resolves.toMatchObject({
    status: 0,
  });
  await velotrax.produce(event({ schemaId: 'necessary' }));
  consent = ['analytics'];
  // With consent given, the held events go first. Their batch fails, so this event is rejected
  // without being sent, and "early" has to stay held for the next attempt.
  await expect(velotrax.produce(event({ schemaId: 'late' }))).rejects.toThrow('No connection');
  isConnected = true;
  await velotrax.produce(event({ schemaId: 'late' }));
  // "necessary" didn't wait. "early" left as a batch before the second "late", and the rejected
  // "late" isn't there.
  expect(sent).toEqual(['necessary', ['early'], 'late']);
});

import { createService, received, until } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import {
  InternalMeter,
  InternalTracer,
  type MetricHandlerInterceptor,
  NoOpLogger,
  NoOpLoggerService,
  NoOpUpdateGlobals,
  ObservabilityEnvironment,
  OpenTelemetry,
  OpenTelemetryLogHandler,
  OpenTelemetryMetricsHandler,
  OpenTelemetryTracerHandler,
} from '../index';

const { application } = NoOpLoggerService.Instance().startOptions;
const openTelemetry = new OpenTelemetry();
let service: ReturnType<typeof createService>;
const records = (count: number) => received(service, 'metrics', count);
beforeEach(() => {
  service = createService();
  deviceSimulator.reset();
  deviceSimulator.network.connect(service.fetch);
});

const startOptions = <H>(handler: H) => ({
  environment: ObservabilityEnvironment.Production,
  application,
  devOptions: { handlersDisabled: false },
  handlers: [handler],
});

test('measurements are exported with the app’s context', async () => {
  const meter = new InternalMeter(startOptions(new OpenTelemetryMetricsHandler({ openTelemetry })));
  meter.increment({ name: 'logins', value: 5 } as { name: string });
  meter.recordHistogram({ name: 'ms', value: 12.5, attributes: { os: 'mine', tries: 2 } });
  meter.recordGauge({ name: 'open', value: 3, attributes: { tries: 2, tags: ['a'] } });
  meter.recordEvent({ name: 'native', type: 'counter', value: 2, source: 'NATIVE' });
  const standard = {
    os: 'unknown',
    os_version: 'unknown',
    version: 'unknown',
    build_identifier: 'unknown',
    source: 'RN',
  };
  expect(await records(4)).toEqual([
    { type: 'counter', name: 'logins', value: 1, attributes: standard },
    {
      type: 'histogram',
      name: 'ms',
      value: 12.5,
      attributes: { ...standard, os: 'mine', tries: 2 },
    },
    {
      type: 'gauge',
      name: 'open',
      value: 3,
      attributes: { ...standard, tries: '2', tags: '["a"]' },
    },
    { type: 'counter', name: 'native', value: 2, attributes: { ...standard, source: 'NATIVE' } },
  ]);
});

test('a measurement that can’t be sent is logged, and a dropped one isn’t sent', async () => {
  const error = jest.spyOn(NoOpLogger.Instance(), 'error').mockClear();
  const seen: boolean[] = [];
  const interceptor: MetricHandlerInterceptor = {
    className: 'OnlyLogins',
    preProcess(event) {
      if (event.name === 'broken') throw new Error('full');
      return event.name === 'logins' ? event : undefined;
    },
    postProcess: (_, dropped) => void seen.push(dropped),
  };
  const handler = new OpenTelemetryMetricsHandler({ openTelemetry, interceptors: [interceptor] });
  const meter = new InternalMeter(startOptions(handler));
  for (const name of ['logins', 'other', 'broken']) meter.increment({ name });
  await until(() => seen.length === 2 && error.mock.calls.length > 0);
  expect(await records(1)).toMatchObject([{ name: 'logins' }]);
  expect(seen.sort()).toEqual([false, true]);
  expect(error).toHaveBeenCalledTimes(1);
  expect(error.mock.calls[0]?.[0]).toMatchObject({
    tags: ['InternalMeter'],
    message: '[OpenTelemetryMetricsHandler] Failed to handle metric event',
    metadata: { name: 'broken' },
  });
});

test('an error of a handler doesn’t reach the caller', async () => {
  const error = jest.spyOn(NoOpLogger.Instance(), 'error').mockClear();
  const fail = () => {
    throw new Error('broken');
  };
  const handler = { className: 'Broken', globals: NoOpUpdateGlobals.Instance() };
  const meter = new InternalMeter(startOptions({ ...handler, handleEvent: fail, flush: fail }));
  meter.increment({ name: 'logins' });
  meter.flush();
  await until(() => error.mock.calls.length === 2);
  expect(error.mock.calls.map(([{ message }]) => message)).toEqual([
    '[Broken] Failed to handle metric event',
    '[Broken] Failed to flush',
  ]);
});

test('a span has the context at its end', async () => {
  const handler = new OpenTelemetryTracerHandler({ openTelemetry, application });
  const tracer = new InternalTracer(startOptions(handler));
  const identifier = await tracer.startSpan({ name: 'pay', spanKind: 'CLIENT', timestamp: 10 });
  handler.globals.setCurrentScreen({ name: 'Pay', token: 't', params: { id: 1 } });
  handler.globals.setScreenDimensions({ width: 800, height: 800 });
  tracer.endSpan({ identifier, timestamp: 30 });
  expect(await records(3)).toMatchObject([
    { type: 'span', name: 'pay', identifier, startMs: 10, spanKind: 'client' },
    {
      type: 'span attributes',
      attributes: {
        screen_name: 'Pay',
        screen_params: '{"id":1}',
        screen_orientation: 'portrait',
        build_number: '0',
      },
    },
    { type: 'span end', identifier, ms: 30 },
  ]);
});

test('log records don’t keep the parameters of the previous screen', async () => {
  const handler = new OpenTelemetryLogHandler({ openTelemetry });
  handler.globals.setCurrentScreen({ name: 'Card', token: 'a', params: { id: 1 } });
  handler.globals.setId({ type: 'shop', value: 42 });
  expect(handler.globals.setId({ type: 'shop', value: 42 })).toBe(false);
  handler.globals.setCurrentScreen({ name: 'Home', token: 'b' });
  await handler.handleEvent({
    level: 'WARN',
    source: 'RN',
    tags: ['A'],
    message: 'slow',
    createdTimeMs: 7,
    application,
  });
  const [record] = await records(1);
  expect(record).toMatchObject({
    timestamp: 7,
    body: 'slow',
    severity: 13,
    attributes: { shopId: '42', screen_name: 'Home', tags: ['A'], appName: 'unknown' },
  });
  expect(record.attributes).not.toHaveProperty('screen_params');
});

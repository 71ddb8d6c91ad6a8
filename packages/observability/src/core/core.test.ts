/*
 * Checks the building blocks of the log pipeline without a client or handlers: how a line is
 * formatted, how footprints are composed, how thrown values become errors, and how context is
 * stored.
 */
import {
  coerceThrowableToError,
  createLogMessageFromEvent,
  getFootprint,
  InMemoryUpdateGlobals,
  type LogHandlerEvent,
  NoOpLoggerService,
  ObservabilityError,
} from './index';

/**
 * A complete event with a fixed time, so that the formatted text can be compared exactly. Each
 * test overrides just the fields it is about.
 */
const event = (changes: Partial<LogHandlerEvent>): LogHandlerEvent => ({
  level: 'INFO',
  source: 'RN',
  tags: ['Timeline', 'load'],
  message: 'Loaded',
  createdTimeMs: 1735689600000,
  application: NoOpLoggerService.Instance().startOptions.application,
  ...changes,
});

test('a log line contains its time, source and tags', () => {
  expect(createLogMessageFromEvent(event({}))).toBe(
    '\u2139\uFE0F [1735689600000] RN > Timeline::load > Loaded',
  );
  expect(createLogMessageFromEvent(event({ tags: [] }))).toBe(
    '\u2139\uFE0F [1735689600000] RN > Loaded',
  );
  const failed = createLogMessageFromEvent(
    event({
      level: 'ERROR',
      tags: ['A', ' ', 'B'],
      metadata: { tries: 2 },
      error: Object.assign(new ObservabilityError(), { stack: 'x'.repeat(1024) }),
    }),
  );
  expect(failed).toBe(
    `\u26D4 [1735689600000] RN > A::B > Loaded {"tries":2}\n${'x'.repeat(1024)}...`,
  );
  // The cast gets a level past the compiler that the type doesn't allow. Such an event yields no
  // text at all.
  expect(createLogMessageFromEvent(event({ level: 'LOUD' as 'INFO' }))).toBeUndefined();
});

test('each level and source has its own bit', () => {
  // 18 is 16 + 2, and 264 is 256 + 8. The two events differ in both level and source, so they have
  // no bit in common.
  expect(getFootprint(event({}))).toBe(18);
  expect(getFootprint(event({ level: 'ERROR', source: 'RUST' }))).toBe(264);
});

test('any thrown value becomes an error', () => {
  const error = new RangeError('far');
  // An Error passes through as the same object, which keeps its stack and class.
  expect(coerceThrowableToError(error)).toBe(error);
  expect(coerceThrowableToError('boom')).toMatchObject({ name: 'boom', message: 'boom' });
  expect(coerceThrowableToError(undefined)).toMatchObject({ message: 'undefined' });
  // String() throws for an object without a prototype, so this takes the fallback in textOf.
  expect(coerceThrowableToError(Object.create(null))).toBeInstanceOf(Error);
  // The string cause becomes an Error. Being first, it also supplies the cause and the stack,
  // while the RangeError stays in causes only.
  const wrapped = new ObservabilityError({ causes: ['timeout', error] });
  expect(wrapped).toMatchObject({ message: 'Unknown error', name: 'Error' });
  expect(wrapped.cause).toMatchObject({ message: 'timeout' });
  expect(wrapped.stack).toBe((wrapped.cause as Error).stack);
});

describe('context kept in memory', () => {
  // Shared by the tests in this block, so what one of them stores is still there for the next.
  const globals = new InMemoryUpdateGlobals();
  const flag = { type: 'Beta', key: 'new_home', variant: true } as const;

  test('flags report whether they changed, and are kept by type', () => {
    expect(globals.setFlag(flag)).toBe(true);
    // A copy with equal fields is no change, because the comparison goes by content.
    expect(globals.setFlag({ ...flag })).toBe(false);
    // The first flag is unchanged, but the new second one is enough for true.
    expect(globals.addFlags([flag, { type: 'Feature', key: 'cards' }])).toBe(true);
    globals.clearFlags('Beta');
    expect(Object.keys(globals.values.flags)).toEqual(['cards']);
  });

  test('undefined removes the previous value', () => {
    // Nothing is stored yet, so there is nothing to remove.
    expect(globals.setOther({ businessId: undefined })).toBe(false);
    expect(globals.setOther({ businessId: '7' })).toBe(true);
    expect(globals.setOther({ businessId: undefined })).toBe(true);
    expect(globals.values.other).toEqual({});
    globals.setId({ type: 'shop', value: 3 });
    expect(globals.setId({ type: 'shop', value: undefined })).toBe(true);
    // The key itself must be gone, not merely hold undefined.
    expect(globals.values.ids).not.toHaveProperty('shop');
  });

  test('screen sizes are rounded', () => {
    // 374.5 lies exactly halfway, and Math.round takes it up to 375.
    globals.setScreenDimensions({ width: 374.5, height: 811.6 });
    expect(globals.values.screenDimensions).toEqual({ width: 375, height: 812 });
  });
});

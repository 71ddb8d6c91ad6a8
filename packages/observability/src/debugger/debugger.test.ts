/*
 * Exercises the debugger through the package's public exports: the Apollo link with its masking,
 * the store's limit and expansion state, and copying to the clipboard. The store is one shared
 * object, so its events are cleared before each test.
 */
import { ApolloLink, execute, gql, Observable } from '@apollo/client/core';
import {
  apolloDebuggerLink,
  type DebuggerEvent,
  debugStore,
  formatEventForClipboard,
} from '../index';

beforeEach(() => debugStore.clearEvents());

/**
 * Runs an operation through the real link, followed by one that answers at once in place of a
 * server. The promise settles with what comes out of the chain.
 */
const answer = (query: string, variables = {}) =>
  new Promise((resolve, reject) =>
    execute(
      ApolloLink.from([
        apolloDebuggerLink,
        new ApolloLink(() => Observable.of({ data: { ok: 1 } })),
      ]),
      { query: gql(query), variables },
    ).subscribe({ next: resolve, error: reject }),
  );

test('answered operations are shown without secrets', async () => {
  // An array that contains itself, to show that masking copes with cycles instead of recursing
  // forever.
  const loop: unknown[] = [];
  loop.push(loop);
  const input = {
    accountNumber: '000123',
    externalAccountNumberMask: '0123',
    linkToken: 'link-1',
    publicToken: 'public-1',
    pin: '1234',
    last4: '4242',
    amount: '12.50',
    pushToken: { token: 'abc', type: 'FCM' },
    note: 'call 555-123-4567',
    loop,
  };
  const query = 'mutation Pay($input: X) { pay(input: $input) }';
  // Getting the same data back shows that the link passes results on untouched.
  await expect(answer(query, { input })).resolves.toEqual({ data: { ok: 1 } });
  await answer('mutation { pay }');
  await answer('fragment F on X { id } query Q { ...F }');
  // The newest event comes first, so the list runs against the order of the calls: Q, the unnamed
  // mutation, then Pay. toMatchObject ignores extra properties but needs exactly three events. For
  // pushToken the object itself stays and only the token inside is masked, while in the note just
  // the number is replaced.
  expect(debugStore.events.value).toMatchObject([
    { title: expect.stringMatching(/^query Q \(\d+ms\)$/) },
    {
      type: 'apollo',
      title: expect.stringMatching(/^mutation Unnamed GraphQL Operation \(\d+ms\)$/),
      description: expect.stringMatching(/^Completed unnamed operation in \d+ms$/),
      data: { name: 'unnamed' },
    },
    {
      data: {
        operation: 'mutation',
        name: 'Pay',
        variables: {
          input: {
            accountNumber: '[REDACTED]',
            externalAccountNumberMask: '[REDACTED]',
            linkToken: '[REDACTED]',
            publicToken: '[REDACTED]',
            pin: '[REDACTED]',
            last4: '[REDACTED]',
            amount: '12.50',
            pushToken: { token: '[REDACTED]', type: 'FCM' },
            note: 'call [REDACTED]',
          },
        },
      },
    },
  ]);
});

test('the store keeps only the newest events, and clearing it also closes them', () => {
  // The calls aren't awaited, which works because log stores the event before it returns.
  for (let i = 0; i < 600; i++) void debugStore.log({ type: 't', title: `${i}` });
  const { value } = debugStore.events;
  expect(value[0]?.title).toBe('599');
  expect(value.length).toBeLessThan(600);
  const { id } = value[0] as DebuggerEvent;
  // The signal is created before the toggle, so the checks below prove that it follows later
  // changes.
  const isExpanded = debugStore.isExpanded(id);
  debugStore.toggleExpanded(id);
  expect(isExpanded.value).toBe(true);
  debugStore.clearEvents();
  expect(isExpanded.value).toBe(false);
});

test('an event is copied as readable text', async () => {
  // The empty description and the absent data must not show up in the text; timestamp 0 is the
  // start of 1970 in UTC.
  const event = { id: 'x', type: 't', title: 'T', description: '', timestamp: 0 };
  expect(formatEventForClipboard(event)).toBe(
    '{\n  "title": "T",\n  "type": "t",\n  "timestamp": "1970-01-01T00:00:00.000Z"\n}',
  );
  // No writer is set yet, so the copy reports false instead of throwing. A writer that rejects
  // gives the same answer further down.
  await expect(debugStore.copyEvent(event)).resolves.toBe(false);
  const written: string[] = [];
  debugStore.setClipboardWriter(async (text) => void written.push(text));
  await expect(debugStore.copyEvent(event)).resolves.toBe(true);
  expect(written).toEqual([formatEventForClipboard(event)]);
  debugStore.setClipboardWriter(() => Promise.reject(new Error('refused')));
  await expect(debugStore.copyEvent(event)).resolves.toBe(false);
  // beforeEach doesn't reset the writer, so the test removes it itself.
  debugStore.setClipboardWriter();
  expect(debugStore.canCopy.value).toBe(false);
});

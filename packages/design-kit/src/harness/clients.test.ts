/*
 * Covers what a run is built on: unique names in the registry, the choice of test cases for a
 * phone, and the messages of `WebSocketProbatoClient`. The last test replaces the global
 * `WebSocket` with a plain object and calls its handlers by hand, so everything happens in order
 * and without a network.
 */
import { selectTestCases, WebSocketProbatoClient } from './clients';
import { createScreenshotTest, ProbatoRegistry } from './registry';

const draw = () => null;
// The registry is one object shared by these tests, so leftovers would count as duplicates.
beforeEach(() => ProbatoRegistry.reset());

test('a test name can only be used once in its suite', () => {
  ProbatoRegistry.add('Cell', createScreenshotTest('plain', draw));
  ProbatoRegistry.add('Card', createScreenshotTest('plain', draw));
  ProbatoRegistry.add('Cell', createScreenshotTest('selected', draw));
  // `toThrow` looks for this text within the message, which goes on after it.
  expect(() => ProbatoRegistry.add('Cell', createScreenshotTest('plain', draw))).toThrow(
    'Tried to Register a duplicated {suite: "Cell" - test: "plain"} entry.',
  );
  ProbatoRegistry.delete('Card');
  expect(ProbatoRegistry.list().map(({ suiteName, testName }) => suiteName + testName)).toEqual([
    'Cellplain',
    'Cellselected',
  ]);
});

const ten = [...'0123456789'].map((testName) => ({
  suiteName: 'All',
  ...createScreenshotTest(testName, draw),
}));
// Three phones share ten test cases in steps of ceil(10 / 3) = 4, so the third gets two and a
// fourth would get none. A count of 0 or a missing index selects everything, and a filter takes
// precedence over the shares, even when it is empty.
test.each([
  [{ shardIndex: 0, shardCount: 3 }, '0123'],
  [{ shardIndex: 2, shardCount: 3 }, '89'],
  [{ shardIndex: 3, shardCount: 3 }, ''],
  [{ shardIndex: 1, shardCount: 0 }, '0123456789'],
  [{ shardCount: 3 }, '0123456789'],
  [{ shardIndex: 0, shardCount: 3, testFilter: [{ suiteName: 'All', testName: '7' }] }, '7'],
  [{ testFilter: [{ suiteName: 'Other', testName: '7' }] }, ''],
  [{ testFilter: [] }, ''],
])('with %j a phone takes the screenshots "%s"', (configuration, names) => {
  expect(selectTestCases(ten, configuration).map(({ testName }) => testName)).toEqual([...names]);
});

test('a server gets each screenshot that it asks for, and an error for unknown ones', () => {
  const sent: unknown[] = [];
  const connection = {
    onopen() {},
    onmessage(_message: { data: string }) {},
    send: (message: string) => sent.push(JSON.parse(message)),
    close() {},
  };
  const before = globalThis.WebSocket;
  // Calling `new` on a function that returns an object yields that object, so the client gets
  // `connection`.
  globalThis.WebSocket = jest.fn(() => connection) as never;
  const ask = (testName: string) =>
    connection.onmessage({
      data: JSON.stringify({
        type: 'takeScreenshot',
        screenshotTestInfo: { suiteName: 'Cell', testName },
      }),
    });
  ProbatoRegistry.add(
    'Cell',
    createScreenshotTest('plain', draw, { currentDateMock: new Date('2026-03-04') }),
  );

  const client = new WebSocketProbatoClient();
  const states: string[] = [];
  client.stateListener = ({ name }) => states.push(name);
  client.start();
  connection.onopen();
  ask('plain');
  client.onScreenshotCaptured('cGljdHVyZQ==');
  ask('lost');
  client.stop();
  ask('plain');
  // Not sent, because `stop` has removed the client's connection.
  client.onScreenshotCaptured('too late');
  globalThis.WebSocket = before;

  expect(states.slice(0, 3)).toEqual(['awaitingScreenshot', 'idle', 'idle']);
  // JSON leaves out the `render` functions and turns dates into ISO strings.
  expect(sent).toEqual([
    {
      type: 'ready',
      platform: 'android',
      tests: [
        {
          suiteName: 'Cell',
          testName: 'plain',
          testOptions: { currentDateMock: '2026-03-04T00:00:00.000Z' },
        },
      ],
    },
    {
      type: 'testCaseCompleted',
      result: { type: 'success', base64Screenshot: 'cGljdHVyZQ==' },
    },
    {
      type: 'testCaseCompleted',
      result: { type: 'error', message: 'There is no test case "Cell: lost".' },
    },
  ]);
});

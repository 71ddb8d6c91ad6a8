/*
 * Runs the screenshot tests from the phone's side, either through its own list or on a server's
 * request. A client announces a test case through `stateListener`; whoever draws it answers with
 * `onScreenshotCaptured` or `onFailedToRenderTestCase`, and the client passes the result on and
 * goes idle. On the phone, that answer also leads to the next test case, while with a server the
 * next one waits for a message.
 */
import {
  monotonicClock,
  OnDeviceProbatoNativeModule,
  type ProbatoConfiguration,
  ProbatoNativeModule,
} from '@ledgora/platform';
import { type ListedTestCase, ProbatoRegistry, type TestCase } from './registry';

export type ProbatoState =
  | { name: 'idle' }
  | ({
      name: 'awaitingScreenshot';
      /** New for every screenshot, even when one is taken again. */
      testKey: string;
    } & TestCase);

export interface ProbatoClient {
  /**
   * Set this before `start`, since both clients begin with a function that ignores the states.
   */
  stateListener: (state: ProbatoState) => void;
  start(): void;
  stop(): void;
  onScreenshotCaptured(result: string): unknown;
  onFailedToRenderTestCase(message: string): unknown;
}

const ignoreState = () => {};
const idle: ProbatoState = { name: 'idle' };
const displayNameOf = ({ suiteName, testName }: Pick<ListedTestCase, 'suiteName' | 'testName'>) =>
  `${suiteName}: ${testName}`;
const awaiting = (testCase: ListedTestCase): ProbatoState => ({
  name: 'awaitingScreenshot',
  render: testCase.render,
  testOptions: testCase.testOptions,
  testName: displayNameOf(testCase),
  testKey: String(Math.random()),
});
const log = (message: string) => ProbatoNativeModule?.log(message);

/** The test cases for this phone: the requested ones, or else its share of all. */
export function selectTestCases(
  testCases: readonly ListedTestCase[],
  { shardIndex, shardCount, testFilter }: ProbatoConfiguration,
): readonly ListedTestCase[] {
  // A filter wins over the shares, and an empty one selects nothing. The result keeps the order of
  // `testCases`, not that of the filter.
  if (testFilter)
    return testCases.filter(({ suiteName, testName }) =>
      testFilter.some((wanted) => wanted.suiteName === suiteName && wanted.testName === testName),
    );
  // Checked by type because 0 is a valid index; a count of 0 would otherwise lead to a division by
  // zero.
  if (typeof shardIndex !== 'number' || !shardCount) return testCases;
  // Rounded up so that no test case is left over: 7 for 3 phones gives a size of 3, hence 3, 3 and
  // 1.
  const size = Math.ceil(testCases.length / shardCount);
  return testCases.slice(shardIndex * size, (shardIndex + 1) * size);
}

/** Takes the screenshots without a server. */
export class OnDeviceProbatoClient implements ProbatoClient {
  stateListener: ProbatoClient['stateListener'] = ignoreState;
  private testCases: readonly ListedTestCase[] = [];
  private currentTestCaseIndex = 0;
  private testStartTime = 0;

  async start() {
    const configuration = await OnDeviceProbatoNativeModule?.getTestConfiguration();
    // Without a configuration, all registered test cases run.
    this.testCases = selectTestCases(ProbatoRegistry.list(), configuration ?? {});
    this.run();
  }

  stop() {}

  onScreenshotCaptured(result: string) {
    return this.report('screenshotCaptured', result);
  }

  onFailedToRenderTestCase(message: string) {
    return this.report('failedToRenderTest', message);
  }

  private run() {
    this.testStartTime = monotonicClock.now();
    // Past the end of the list there is no test case, and the run is reported as finished.
    const testCase = this.testCases[this.currentTestCaseIndex];
    if (testCase) this.stateListener(awaiting(testCase));
    else OnDeviceProbatoNativeModule?.screenshotTestsFinished();
  }

  private async report(method: 'screenshotCaptured' | 'failedToRenderTest', result: string) {
    const testCase = this.testCases[this.currentTestCaseIndex];
    if (!testCase) return;
    // Covers drawing, waiting and capturing, as `run` set the start time just before announcing
    // the test case.
    const duration = Math.round(monotonicClock.now() - this.testStartTime);
    const { suiteName, testName } = testCase;
    // The index still points at the reported test case; it moves on only after this call has
    // completed.
    await OnDeviceProbatoNativeModule?.[method](result, suiteName, testName, duration);
    this.stateListener(idle);
    // The next test case comes in a later task, after the listener has been told of the idle
    // state.
    setTimeout(() => {
      this.currentTestCaseIndex += 1;
      this.run();
    }, 0);
  }
}

/** The computer that runs Android's emulator, as the emulator sees it. */
const SERVER_URL = process.env.EXPO_PUBLIC_PROBATO_SERVER ?? 'ws://10.0.2.2:7008';

interface ServerMessage {
  type: string;
  screenshotTestInfo: Pick<ListedTestCase, 'suiteName' | 'testName'>;
}

/** Takes the screenshots that a server asks for. */
export class WebSocketProbatoClient implements ProbatoClient {
  stateListener: ProbatoClient['stateListener'] = ignoreState;
  private connection?: WebSocket;

  start() {
    log(`Connecting to websocket @${SERVER_URL}...`);
    const connection = new WebSocket(SERVER_URL);
    this.connection = connection;
    connection.onopen = () => {
      log(`Connected to websocket @${SERVER_URL}`);
      log('Sending ready command');
      // JSON drops the `render` functions, so the server gets only names and options.
      this.send({ type: 'ready', platform: 'android', tests: ProbatoRegistry.list() });
    };
    connection.onmessage = ({ data }) => this.receive(JSON.parse(data));
  }

  stop() {
    log('Stop requested');
    this.connection?.close();
    this.connection = undefined;
  }

  onScreenshotCaptured(base64Screenshot: string) {
    log('Did capture screenshot');
    this.complete({ type: 'success', base64Screenshot });
  }

  onFailedToRenderTestCase(message: string) {
    log(`Failed to render test case ${message}`);
    this.complete({ type: 'error', message });
  }

  private receive({ type, screenshotTestInfo }: ServerMessage) {
    log(`Did receive message with type: ${type}`);
    if (type !== 'takeScreenshot') return;
    const name = displayNameOf(screenshotTestInfo);
    log(`Starting test case: ${name}`);
    const testCase = ProbatoRegistry.list().find((one) => displayNameOf(one) === name);
    // An unknown name is answered with an error, so the server isn't left without a result.
    if (testCase) this.stateListener(awaiting(testCase));
    else this.onFailedToRenderTestCase(`There is no test case "${name}".`);
  }

  /**
   * Sends the result before going idle, for successes and failures alike.
   */
  private complete(result: object) {
    this.send({ type: 'testCaseCompleted', result });
    log('Moving to idle');
    this.stateListener(idle);
  }

  private send(message: object) {
    // Before `start` and after `stop` there is no connection, and messages are dropped.
    this.connection?.send(JSON.stringify(message));
  }
}

export const createProbatoClient = (useProbatoServer: boolean): ProbatoClient =>
  useProbatoServer ? new WebSocketProbatoClient() : new OnDeviceProbatoClient();

/*
 * Draws a test case and turns it into either a picture or an error message for the caller. A
 * layout with a height requests an animation frame, which starts the capture; that waits for
 * `IdlingRegistry` before it asks the native module for the picture. Render errors from the
 * boundary, uncaught errors and a failed capture all end in one `fail` function, whose flag the
 * capture checks between its steps. The clock is stopped before the content renders and released
 * once the capture is under way.
 */
import { ProbatoNativeModule, takeUncaughtErrors } from '@ledgora/platform';
import { reactTagOf } from '@ledgora/platform/components';
import { Component, memo, type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { type HostInstance, View, type ViewStyle } from 'react-native';
import { IdlingRegistry } from './idling';
import { endDateMock, startDateMock } from './mockedDate';
import type { TestCase, TestOptions } from './registry';

const IDLE_TIMEOUT_MS = 60_000;

/** Returns the promise's result, or throws if that takes too long. */
export function timeout<Result>(
  work: Promise<Result>,
  limitMs: number,
  message = 'Promise timed out.',
): Promise<Result> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(message)), limitMs);
    // Whichever settles first wins, as a promise ignores later calls. Clearing the timer keeps it
    // from running on after the work is done.
    work.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

interface BoundaryProps {
  onError: (error: unknown) => void;
  children: ReactNode;
}

export class ErrorBoundary extends Component<BoundaryProps, { errorThrown: boolean }> {
  state = { errorThrown: false };
  static getDerivedStateFromError = () => ({ errorThrown: true });

  componentDidCatch(error: unknown) {
    // React calls this while it commits; the timer lets that finish before the error is reported.
    setTimeout(() => this.props.onError(error), 0);
  }

  render() {
    return this.state.errorThrown ? null : this.props.children;
  }
}

function styleFor(
  dimensions: TestOptions['testContainerDimensions'],
  isWithoutHeight: boolean,
): ViewStyle {
  if (!dimensions) return isWithoutHeight ? { flex: 1 } : {};
  if (dimensions === 'fullScreen') return { flex: 1 };
  if (dimensions === 'wrapComponent') return { alignSelf: 'flex-start' };
  // With only a height, such as `{ height: 200 }`, the view is as wide as its content instead of
  // stretching.
  return { ...dimensions, ...(dimensions.width === undefined && { alignSelf: 'flex-start' }) };
}

/** A component of its own, so that the error boundary also catches errors of `render`. */
const Content = memo(({ render }: { render: TestCase['render'] }) => render());

export interface ScreenshotTestContainerProps extends Pick<TestCase, 'testName' | 'testOptions'> {
  renderFunction: TestCase['render'];
  reportScreenshot: (result: string) => void;
  reportError: (message: string) => void;
}

/** Draws one test case, waits until it is idle and takes its screenshot. Reports once. */
export function ScreenshotTestContainer({
  testName,
  testOptions: { currentDateMock, testContainerDimensions },
  renderFunction,
  reportScreenshot,
  reportError,
}: ScreenshotTestContainerProps) {
  // Before the content is drawn, because it may read the clock.
  useMemo(() => startDateMock(currentDateMock), [currentDateMock]);
  const view = useRef<HostInstance>(null);
  const [height, setHeight] = useState(0);
  const [isWithoutHeight, setWithoutHeight] = useState(false);

  // Made once per mount, so these functions keep the `testName` and reports of the first render.
  // `errorThrown` is a plain variable because a change to it needn't draw anything.
  const [picture] = useState(() => {
    const log = (message: string) => ProbatoNativeModule?.log(`[${testName}] ${message}`);
    let errorThrown = false;
    const hasFailed = (when: string) => {
      if (errorThrown) log(`Bailing out of capture due to error thrown ${when} idle check`);
      return errorThrown;
    };
    const fail = (error: unknown) => {
      const text = error instanceof Error ? error.message : String(error);
      if (errorThrown) return ProbatoNativeModule?.log(`Did throw subsequent error: ${text}`);
      ProbatoNativeModule?.log(`Did throw first error of test: ${text}`);
      // Ends a pending wait for idleness. A waiting `capture` resumes only after this function has
      // returned, so it finds `errorThrown` set and stops before taking a picture.
      IdlingRegistry.clear();
      errorThrown = true;
      reportError(text);
    };
    async function capture() {
      log('Beginning capture');
      if (hasFailed('before')) return;
      // The content has been rendered and laid out by now, so the clock may run again.
      endDateMock();
      await timeout(
        IdlingRegistry.waitForIdle(testName),
        IDLE_TIMEOUT_MS,
        `[${testName}] UI failed to idle within 60 seconds.`,
      );
      log('Resolving react tag for test');
      const tag = reactTagOf(view.current);
      log(`Found react tag ${tag}`);
      if (hasFailed('during')) return;
      log('Capturing screenshot');
      const result = (await ProbatoNativeModule?.capture(tag)) ?? '';
      if (hasFailed('after')) return;
      log('Screenshot capture successful');
      reportScreenshot(result);
    }
    return { log, fail, take: () => void capture().catch(fail) };
  });

  // Error boundaries don't catch errors from event handlers or timers, so `fail` is registered for
  // uncaught ones as well.
  useEffect(() => takeUncaughtErrors(picture.fail), [picture]);
  useEffect(() => {
    if (height === 0) return picture.log('Delaying capture due to component height of 0');
    picture.log('Requesting animation frame to capture');
    const frame = requestAnimationFrame(picture.take);
    return () => cancelAnimationFrame(frame);
  }, [picture, height]);

  const style = styleFor(testContainerDimensions, isWithoutHeight);
  return (
    <ErrorBoundary onError={picture.fail}>
      <View
        ref={view}
        collapsable={false}
        style={style}
        onLayout={({ nativeEvent }) => {
          const { height: laidOut } = nativeEvent.layout;
          // Keeps the first height above 0: after layouts of 0, 120 and 300 it stays 120, so the
          // effect above doesn't start a second capture.
          setHeight((known) => known || laidOut);
          // Content with no height of its own gets `flex: 1` if the test sets no dimensions, which
          // can bring another layout with a height.
          if (laidOut === 0) setWithoutHeight(true);
        }}
      >
        <View style={style}>
          <Content render={renderFunction} />
        </View>
      </View>
    </ErrorBoundary>
  );
}

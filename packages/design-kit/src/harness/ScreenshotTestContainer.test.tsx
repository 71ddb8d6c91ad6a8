/*
 * Checks the path of a render error from the error boundary to `reportError`.
 */
import { act, render } from '@testing-library/react-native';
import { ScreenshotTestContainer } from './ScreenshotTestContainer';

// Jest's `window` has no events.
Object.assign(window, { addEventListener() {}, removeEventListener() {} });

test('a test case that throws while it renders is reported as failed, and the run goes on', () => {
  // The boundary passes errors on in a timer, which `runAllTimers` fires below.
  jest.useFakeTimers();
  // React logs caught render errors to the console too.
  const silence = jest.spyOn(console, 'error').mockImplementation();
  const reportError = jest.fn();
  render(
    <ScreenshotTestContainer
      testName="Cell: plain"
      testOptions={{}}
      renderFunction={() => {
        throw new Error('There is no such account');
      }}
      reportScreenshot={jest.fn()}
      reportError={reportError}
    />,
  );
  act(() => jest.runAllTimers());
  // Exactly one call, with the error's message alone.
  expect(reportError.mock.calls).toEqual([['There is no such account']]);
  silence.mockRestore();
  jest.useRealTimers();
});

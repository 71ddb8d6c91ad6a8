import { Observability } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { ToastQueue } from './toastQueue';

let queue: ToastQueue;
beforeEach(() => {
  jest.useFakeTimers();
  queue = new ToastQueue();
});
afterEach(() => {
  jest.useRealTimers();
  deviceSimulator.reset();
});

const messages = () => queue.getState().toasts.map(({ message }) => message);
const leaving = () => queue.getState().toasts.filter(({ exiting }) => exiting).length;

test('a toast disappears after 3.5 seconds or after its own delay, also one with an action', () => {
  const action = { label: 'Copy', onPress: () => {} };
  const { showSuccessToast } = queue.operations;
  showSuccessToast('usual');
  showSuccessToast('short', { hideDelay: 1000 });
  showSuccessToast('both', action, { hideDelay: 1000 });
  expect(messages()).toEqual(['both', 'short', 'usual']);
  expect(queue.getState().toasts.map((toast) => toast.action)).toEqual([
    action,
    undefined,
    undefined,
  ]);

  jest.advanceTimersByTime(1000);
  expect(leaving()).toBe(2);
  jest.advanceTimersByTime(2500);
  expect(leaving()).toBe(3);
});

test('a message that several parts of a screen may report is shown once at a time', () => {
  const tell = () => queue.operations.showErrorToast('outdated', { isSingle: true });
  tell();
  jest.advanceTimersByTime(3000);
  tell();
  expect(messages()).toEqual(['outdated']);
  jest.advanceTimersByTime(3499);
  expect(leaving()).toBe(0);
  jest.advanceTimersByTime(1);
  tell();
  expect(messages()).toEqual(['outdated', 'outdated']);
});

test('a toast stays until the user has returned to the app and read it', () => {
  queue.operations.showSuccessToast('Draw submitted');
  jest.advanceTimersByTime(1000);
  deviceSimulator.appState.set('background');
  jest.advanceTimersByTime(60_000);
  deviceSimulator.appState.set('active');
  jest.advanceTimersByTime(3499);
  expect(leaving()).toBe(0);
  jest.advanceTimersByTime(1);
  expect(leaving()).toBe(1);
});

test('`onGone` is called once a toast is no longer visible', () => {
  const gone: string[] = [];
  const { showSuccessToast, hideToast } = queue.operations;
  showSuccessToast('first', { onGone: () => gone.push('first') });
  showSuccessToast('second', { onGone: () => gone.push('second') });
  const [, first] = queue.getState().toasts;
  queue.dismiss(first?.id ?? 0);
  expect(gone).toEqual([]);
  queue.remove(first?.id ?? 0);
  expect(gone).toEqual(['first']);
  hideToast();
  expect(gone).toEqual(['first', 'second']);
});

test('only the newest loading toast shows the result, and only once', () => {
  const first = queue.operations.showLoadingToast('first');
  const second = queue.operations.showLoadingToast('second');
  first.updateMessage('late');
  first.loadingSucceeded('late');
  expect(queue.getState().loading?.message).toBe('second');

  second.loadingFailed('failed');
  second.loadingSucceeded('again');
  expect(queue.getState().loading).toBeUndefined();
  expect(messages()).toEqual(['failed']);
});

test('a loading toast that is never closed disappears after half a minute', () => {
  const warn = jest.spyOn(Observability.logger, 'warn');
  const handle = queue.operations.showLoadingToast('Sending');
  jest.advanceTimersByTime(30_000);
  expect(queue.getState().loading).toBeUndefined();
  expect(warn).toHaveBeenCalledTimes(1);

  handle.loadingSucceeded('Sent');
  expect(messages()).toEqual(['Sent']);
});

test('after a step-up the message of the action that needed it covers the app again, however long that takes', () => {
  const { coverApp } = queue.operations;
  const action = coverApp('Connecting');
  const stepUp = coverApp('Authentication in progress');
  stepUp.updateMessage('Verifying');
  expect(queue.getState().loading?.message).toBe('Verifying');
  jest.advanceTimersByTime(60_000);
  stepUp.end();
  expect(queue.getState().loading?.message).toBe('Connecting');
  action.end();
  expect(queue.getState().loading).toBeUndefined();
});

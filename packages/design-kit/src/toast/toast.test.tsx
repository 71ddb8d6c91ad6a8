import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { DeviceEventEmitter } from 'react-native';
import { KitTestRoot } from '../testRoot';
import { ToastOverlay, useShowNativeToast, useToastModal } from './ToastOverlay';
import { ToastProvider, useShowReactToast } from './ToastProvider';
import type { ToastOperations } from './toastTypes';

beforeEach(() => jest.useFakeTimers());
afterEach(() => {
  act(() => deviceSimulator.reset());
  jest.useRealTimers();
});

/** Lets time pass in which the toast is laid out, as it would be on a screen. */
function pass(ms: number) {
  for (let passed = 0; passed < ms; passed += 20) {
    const row = screen.queryByTestId('next-toast', { includeHiddenElements: true });
    if (row) fireEvent(row, 'layout', { nativeEvent: { layout: { width: 80 } } });
    act(() => jest.advanceTimersByTime(20));
  }
}

let toasts: ToastOperations;
const deliveries = {
  provider: function Page() {
    toasts = useShowReactToast();
    return null;
  },
  events: function Page() {
    toasts = useShowNativeToast();
    return <ToastOverlay />;
  },
};
const draw = (delivery: keyof typeof deliveries) => {
  const Page = deliveries[delivery];
  render(
    <KitTestRoot>
      <ToastProvider>
        <Page />
      </ToastProvider>
    </KitTestRoot>,
  );
};

describe.each(['provider', 'events'] as const)('toasts by %s', (delivery) => {
  test('one toast waits for the other, and each is hidden after its own delay', () => {
    draw(delivery);
    act(() => {
      toasts.showSuccessToast('Sent', { hideDelay: 1000 });
      toasts.showInfoToast('Saved');
    });
    pass(1000);
    expect(screen.getByText('Sent')).toBeTruthy();
    pass(3000);
    expect(screen.queryByText('Sent')).not.toBeOnTheScreen();
    expect(screen.getByText('Saved')).toBeTruthy();
    pass(6000);
    expect(screen.queryByText('Saved')).not.toBeOnTheScreen();
  });

  test('a loading toast stays until its result is known, and long enough to be read', () => {
    draw(delivery);
    let handle: ReturnType<ToastOperations['showLoadingToast']>;
    act(() => {
      handle = toasts.showLoadingToast('Sending');
    });
    pass(8000);
    fireEvent.press(screen.getByText('Sending'));
    pass(500);
    expect(screen.getByText('Sending')).toBeTruthy();
    act(() => handle.loadingFailed('Not sent'));
    pass(3000);
    expect(screen.queryByText('Sending')).not.toBeOnTheScreen();
    expect(screen.getByText('Not sent')).toBeTruthy();
  });
});

test('a press on the action keeps a toast; a tap on the toast hides it', () => {
  draw('provider');
  const undo = jest.fn();
  act(() => toasts.showInfoToast('Card locked', { label: 'Undo', onPress: undo }));
  pass(600);
  fireEvent.press(screen.getByText('Undo'));
  pass(8000);
  expect(undo).toHaveBeenCalledTimes(1);
  fireEvent.press(screen.getByText('Card locked'));
  pass(600);
  expect(screen.queryByText('Card locked')).not.toBeOnTheScreen();
});

test('a modal whose name changes is only counted once', () => {
  const marks: unknown[] = [];
  const listener = DeviceEventEmitter.addListener('MODAL_TOAST', (value) => {
    if (value) marks.push(value);
    else marks.pop();
  });
  const Modal = ({ name }: { name?: string }) => {
    useToastModal(name);
    return null;
  };
  const { rerender, unmount } = render(<Modal name="first" />);
  rerender(<Modal name="second" />);
  expect(marks).toEqual(['second']);
  marks.unshift('another');
  rerender(<Modal />);
  unmount();
  expect(marks).toEqual(['another']);
  listener.remove();
});

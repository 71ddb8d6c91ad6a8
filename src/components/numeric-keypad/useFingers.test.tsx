import { KitTestRoot } from '@ledgora/design-kit/testing';
import { monotonicClock, windowSize } from '@ledgora/platform';
import { fireEvent, render, screen } from '@testing-library/react-native';
import { getNumericKeypadKeySize, NumericKeypad } from './NumericKeypad';

const COLUMN = 120;
const { keySize } = getNumericKeypadKeySize(windowSize.get().height);
/** Where the keypad begins on the page. */
const top = 300;
const rows = ['123', '456', '789', ' 0<'];

/** The middle of a key, or so many points to the right of it. */
function at(key: string, right = 0) {
  const row = rows.findIndex((keys) => keys.includes(key));
  const column = rows[row]?.indexOf(key) ?? 0;
  return { x: (column + 0.5) * COLUMN + right, y: top + (row + 0.5) * keySize };
}
type Point = ReturnType<typeof at>;

function keyAt({ x, y }: Point) {
  const column = Math.floor(x / COLUMN);
  const isBeside = Math.abs(x - (column + 0.5) * COLUMN) > keySize / 2;
  return isBeside ? ' ' : (rows[Math.floor((y - top) / keySize)]?.[column] ?? ' ');
}

/** An Android phone: it sends the touches of all fingers to the view that the first one has touched. */
function openKeypad() {
  let typed = '';
  render(
    <NumericKeypad
      showDecimalKey={false}
      onInput={(digit) => {
        typed += digit;
      }}
      onDeletePress={() => {
        typed += '<';
      }}
    />,
    { wrapper: KitTestRoot },
  );
  const keypad = screen.getByTestId('numeric-keypad-decimal-placeholder');
  fireEvent(keypad, 'layout', { nativeEvent: { layout: { width: 3 * COLUMN } } });
  const fingers = new Map<number, Point>();
  let target = keypad;
  let corner = { x: 0, y: 0 };

  function send(name: string, changed: number[]) {
    const touch = (identifier: number) => {
      const { x, y } = fingers.get(identifier) ?? { x: 0, y: 0 };
      const location = { locationX: x - corner.x, locationY: y - corner.y };
      return { identifier, pageX: x, pageY: y, ...location };
    };
    const changedTouches = changed.map(touch);
    if (name !== 'touchStart') for (const finger of changed) fingers.delete(finger);
    const touches = name === 'touchCancel' ? [] : [...fingers.keys()].map(touch);
    fireEvent(target, name, { preventDefault() {}, nativeEvent: { touches, changedTouches } });
  }
  return {
    typed: () => typed,
    down(finger: number, point: Point) {
      if (fingers.size === 0) {
        const key = keyAt(point);
        target = key === ' ' ? keypad : screen.getByLabelText(key === '<' ? 'Delete' : key);
        const middle = at(key);
        corner =
          key === ' ' ? { x: 0, y: top } : { x: middle.x - keySize / 2, y: middle.y - keySize / 2 };
      }
      fingers.set(finger, point);
      send('touchStart', [finger]);
    },
    move: (finger: number, point: Point) => fingers.set(finger, point),
    wait(ms: number) {
      const now = monotonicClock.now() + ms;
      jest.spyOn(monotonicClock, 'now').mockReturnValue(now);
    },
    up: (finger: number) => send('touchEnd', [finger]),
    /** A finger has begun to scroll. The phone names no other, and says nothing more of them. */
    cancel(finger: number) {
      send('touchCancel', [finger]);
      fingers.clear();
    },
  };
}

type Phone = ReturnType<typeof openKeypad>;
afterEach(() => jest.restoreAllMocks());

test.each<[string, string, (phone: Phone) => void]>([
  [
    'thumbs that overlap type both digits',
    '15',
    ({ down, move, up }) => {
      down(0, at('1'));
      down(1, at('5'));
      move(0, at('1', 10));
      up(0);
      up(1);
    },
  ],
  [
    'digits come in the order in which they were touched',
    '105',
    ({ down, up }) => {
      down(0, at('1'));
      down(1, at('0'));
      up(1);
      down(2, at('5'));
      up(0);
      up(2);
    },
  ],
  [
    'a finger that rests beside the keys keeps no digit away',
    '7',
    ({ down, up }) => {
      down(0, at('5', COLUMN / 2));
      down(1, at('7'));
      up(1);
      up(0);
    },
  ],
  [
    'a hand that lies on a key adds no digit',
    '2468',
    ({ down, wait, up }) => {
      down(0, at('7'));
      wait(1500);
      for (const digit of '2468') {
        down(1, at(digit));
        up(1);
      }
      up(0);
    },
  ],
  [
    'a thumb that misses a key or slides off it types nothing',
    '1',
    ({ down, move, up }) => {
      down(0, at('1'));
      down(1, at('5', COLUMN / 2));
      up(1);
      down(1, at('9'));
      move(1, at('6'));
      up(1);
      up(0);
    },
  ],
  [
    'a scroll takes all fingers from the keys',
    '8',
    ({ down, up, cancel }) => {
      down(0, at('1'));
      down(1, at('5'));
      cancel(0);
      down(0, at('8'));
      up(0);
    },
  ],
])('%s', (_name, typed, story) => {
  const phone = openKeypad();
  story(phone);
  expect(phone.typed()).toBe(typed);
});

import { deleteKey, type PinState, typeKey } from './pinDigits';

const empty: PinState = { digits: ['', '', '', ''], focused: 0 };
const type = (state: PinState, keys: string) => [...keys].reduce(typeKey, state);

test('a code is typed from the first cell on, and is complete without a focus', () => {
  expect(type(empty, '12')).toEqual({ digits: ['1', '2', '', ''], focused: 2 });
  const complete = type(empty, '1234');
  expect(complete).toEqual({ digits: ['1', '2', '3', '4'], focused: undefined });
  expect(typeKey(complete, '5')).toBe(complete);
  expect(type(empty, 'x1')).toEqual({ digits: ['1', '', '', ''], focused: 1 });
});

test('deleting goes back digit by digit', () => {
  const once = deleteKey(type(empty, '1234'));
  expect(once).toEqual({ digits: ['1', '2', '3', ''], focused: 3 });
  expect(deleteKey(once)).toEqual({ digits: ['1', '2', '', ''], focused: 2 });
  expect(deleteKey({ ...empty, focused: undefined }).digits).toEqual(empty.digits);
});

import { moveRow, placeAt } from './rowOrder';

test.each([
  [0, 0],
  [20, 0],
  [21, 1],
  [70, 1],
  [71, 2],
  [500, 2],
  [-9, 0],
])('a row dragged to %i takes place %i among rows that are 40 and 60 high', (top, place) => {
  expect(placeAt(top, [40, 60])).toBe(place);
});

test.each([
  [0, 2, 'bca'],
  [2, 0, 'cab'],
  [1, 1, 'abc'],
])('from place %i to %i', (from, to, order) => {
  expect(moveRow([...'abc'], from, to).join('')).toBe(order);
});

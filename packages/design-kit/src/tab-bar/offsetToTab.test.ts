import { offsetToTab } from './offsetToTab';

test.each([
  ['the last of three', 2, [100, 120, 90], 65],
  ['the first, which can come no further', 0, [100, 120, 90], 0],
  ['one that has not been drawn yet', 3, [], 80],
])('%s', (_, index, widths, offset) => {
  expect(offsetToTab(index, widths, 400)).toBe(offset);
});

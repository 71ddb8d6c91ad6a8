import { isOlder } from './isOlder';

test.each([
  ['1.9.0', '1.10.0', true],
  ['1.10', '1.9.5', false],
  ['2.0', '2.0.0', false],
  ['2.0', '2.0.1', true],
])('%s is older than %s: %s', (version, minimum, expected) => {
  expect(isOlder(version, minimum)).toBe(expected);
});

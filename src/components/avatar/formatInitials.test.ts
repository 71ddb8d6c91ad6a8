import { formatInitials } from './formatInitials';

test.each([
  ['Andina Green Coffee', 'AC'],
  [' andina ', 'AN'],
  ['🏠 Rent', '🏠R'],
  ['K🏠', 'K🏠'],
  ['', ''],
])('"%s" has the initials "%s"', (name, initials) => {
  expect(formatInitials(name)).toBe(initials);
});

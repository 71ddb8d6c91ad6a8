import { sanitizeUserInput } from './sanitizeUserInput';

test('what is left of a text is harmless in an address or a script', () => {
  expect(sanitizeUserInput(' Café_9/../";alert(1)\n')).toBe('Caf_9alert1');
});

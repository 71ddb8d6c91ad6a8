import { sanitizeUserInput } from './sanitizeUserInput';

test('a sanitized text can’t inject anything into a URL or a script', () => {
  expect(sanitizeUserInput(' Café_9/../";alert(1)\n')).toBe('Caf_9alert1');
});

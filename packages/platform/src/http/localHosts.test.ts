import { reachableUrl } from './localHosts';

test.each([
  ['https://banking.ledgora.localhost/a?b=1', 'http://banking.ledgora.localhost:4400/a?b=1'],
  ['https://ledgora.localhost', 'http://ledgora.localhost:4400'],
  ['https://ledgora.localhost.evil.example/a', 'https://ledgora.localhost.evil.example/a'],
  [
    'https://example.com/https://ledgora.localhost/',
    'https://example.com/https://ledgora.localhost/',
  ],
])('%s is reached at %s', (url, reached) => {
  expect(reachableUrl(url, '4400')).toBe(reached);
});

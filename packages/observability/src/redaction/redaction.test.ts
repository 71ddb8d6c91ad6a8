import { PIIInterceptor, redactPII, redactPIIString } from '../index';

test.each([
  ['write to mara.l@harbor.example today', 'write to [REDACTED] today'],
  ['"a b"@[10.0.0.1]', '[REDACTED]'],
  ['card 4242 4242-4242_4242.', 'card [REDACTED].'],
  ['at 10.0.0.1', 'at [REDACTED]'],
  ['version 1.2.3.4.5', 'version 1.2.3.4.5'],
  ['ssn 123-45-6789', 'ssn [REDACTED]'],
  ['L898902C36UTO7408122F1204159ZE184226B<<<<<10', '[REDACTED]'],
  ['see https://www.linkedin.com/in/mara or @mara', 'see [REDACTED] or [REDACTED]'],
  ['Authorization: Bearer abc.def rest', 'Authorization: [REDACTED] rest'],
  ['got ledgora_at_3.Zx_9 and more', 'got [REDACTED]'],
  ['Refresh-Token: abc; ok', '[REDACTED] ok'],
  ['call +1 (555) 123-4567', 'call [REDACTED]'],
  ['1735689600000', '[REDACTED]000'],
  ['[REDACTED]', '[REDACTED]'],
  ['', ''],
  ['a harmless line, 12.50 USD', 'a harmless line, 12.50 USD'],
])('%s', (text, redacted) => {
  expect(redactPIIString(text)).toBe(redacted);
});

test('a long text is redacted in linear time', () => {
  const before = performance.now();
  redactPIIString(`${'a'.repeat(100_000)} and ${'a.'.repeat(50_000)} @`);
  expect(performance.now() - before).toBeLessThan(1000);
});

test('values with a secret key are removed, whatever they contain', () => {
  const record = {
    token: { any: 'thing' },
    myDeviceIdText: 1,
    userFirstName: 'Mara',
    first_name: 'Mara',
    'x-csrf-token': '',
    list: [{ accountNumber: 1 }, 'a@b.example', 5],
    a: { b: { c: { d: { e: { f: { g: 1 } } } } } },
  };
  const before = structuredClone(record);
  expect(redactPII(record)).toEqual({
    token: '[REDACTED]',
    myDeviceIdText: '[REDACTED]',
    userFirstName: 'Mara',
    first_name: '[REDACTED]',
    'x-csrf-token': '[REDACTED]',
    list: [{ accountNumber: '[REDACTED]' }, '[REDACTED]', 5],
    a: { b: { c: { d: { e: { f: undefined } } } } },
  });
  expect(record).toEqual(before);
});

test('the interceptor changes the event it was given', () => {
  const event = { message: 'a@b.example', metadata: { pin: 1, secret: 2 } };
  expect(new PIIInterceptor().preProcess(event)).toBe(event);
  expect(event).toEqual({ message: '[REDACTED]', metadata: { pin: 1, secret: '[REDACTED]' } });
});

import { jsonText } from './jsonText';

test('any value can be converted to JSON text', () => {
  const loop: Record<string, unknown> = { name: 'loop' };
  loop.self = loop;
  const shared = { id: 1 };
  const broken = {
    get now() {
      throw new Error('gone');
    },
  };
  const value = { loop, pair: [shared, shared], broken, big: 5n, press: function press() {} };
  expect(JSON.parse(jsonText(value))).toEqual({
    loop: { name: 'loop', self: '[circular]' },
    pair: [shared, shared],
    broken: { now: '[unreadable]' },
    big: '5',
    press: '[function press]',
  });
  expect(JSON.parse(jsonText(new TypeError('no')))).toMatchObject({
    name: 'TypeError',
    message: 'no',
  });
  let deep: unknown = 0;
  for (let i = 0; i < 15_000; i++) deep = [deep];
  for (const odd of [undefined, new Date(Number.NaN), deep])
    expect(() => JSON.parse(jsonText(odd))).not.toThrow();
  expect(jsonText({ a: [1, null], b: undefined })).toBe('{"a":[1,null]}');
});

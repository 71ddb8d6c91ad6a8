import { type Signal, signal } from '@preact/signals-core';
import { createWebViewEndpoint } from './createWebViewEndpoint';
import { decodeBinaryString } from './files';
import { assignWithRetainRelease, release, retain } from './retain';
import { safePromise } from './safePromise';

const settle = () => new Promise((resolve) => setTimeout(resolve));

/** Connects an app and a page, and records all messages between them. */
function connect() {
  const texts: string[] = [];
  const app = createWebViewEndpoint({
    postMessage(text) {
      texts.push(text);
      void page.onMessage(text);
    },
  });
  const page = createWebViewEndpoint({
    postMessage(text) {
      texts.push(text);
      void app.onMessage(text);
    },
  });
  return { app: app.endpoint, page: page.endpoint, hear: app.onMessage, texts };
}

test('both sides can call each other, and receive the result or the error', async () => {
  const { app, page, texts } = connect();
  page.expose({
    add: (a: number, b: number) => a + b,
    fail: () => Promise.reject(new Error('Out of stock')),
  });
  expect(await app.call('add', 1, 2)).toBe(3);
  expect(texts[0]).toMatch(/^{"id":"MobileBridge","data":{[^ ]*}}$/);
  await expect(app.call('fail')).rejects.toThrow('Out of stock');
  await expect(app.call('toString')).rejects.toThrow('There is no function "toString" here.');
});

test('a function can be called during the call that passed it, and later while it is retained', async () => {
  const { app, page } = connect();
  const kept: { onPress?: () => Promise<unknown> }[] = [];
  app.expose({
    async set(bar: { onPress: () => Promise<unknown> }, isRetained: boolean) {
      if (isRetained) retain(bar);
      kept.push(bar);
      return bar.onPress();
    },
  });
  const onPress = () => 'pressed';
  expect(await page.call('set', { onPress }, false)).toBe('pressed');
  expect(await page.call('set', { onPress }, true)).toBe('pressed');
  await settle();
  const [passing, retained] = kept;
  await expect(passing?.onPress?.()).rejects.toThrow('There is no function');
  expect(await retained?.onPress?.()).toBe('pressed');
  release(retained);
  await expect(retained?.onPress?.()).rejects.toThrow('There is no function');
});

test('a value that replaces itself stays retained', async () => {
  const { app, page } = connect();
  const kivaro = signal<unknown>(undefined);
  app.expose({ set: (value: unknown) => assignWithRetainRelease(kivaro, value) });
  await page.call('set', { open: () => 'open' });
  assignWithRetainRelease(kivaro, kivaro.peek());
  expect(await (kivaro.peek() as { open(): unknown }).open()).toBe('open');
});

test('a copied signal keeps following the original, and reports each change once', async () => {
  const { app, page, texts } = connect();
  const theirs = signal(1);
  page.expose({ count: () => ({ theirs }) });
  const { theirs: ours } = (await app.call('count')) as { theirs: Signal<number> };
  await settle();
  const seen: number[] = [];
  ours.subscribe((value) => void seen.push(value));
  for (const value of [1, 2, 2, 3]) theirs.value = value;
  await settle();
  expect(seen).toEqual([1, 2, 3]);
  // One to get the signal, one to subscribe, and one for each change.
  expect(texts.filter((text) => text.includes('"call"'))).toHaveLength(4);
});

test('files keep their content and properties, and similar objects stay as they are', async () => {
  const { app, page } = connect();
  const metadata = { name: 'a.csv', type: 'text/csv', lastModified: 5 };
  const { name, ...about } = metadata;
  const almost = { metadata: { name, type: 'text/csv' }, content: 'A' };
  page.expose({ get: () => ({ file: { metadata, content: 'A\u{f7ff}\0' }, almost }) });
  const got = (await app.call('get')) as { file: File; almost: unknown };
  expect(got.file).toMatchObject({ name, ...about });
  expect([...new Uint8Array(await got.file.arrayBuffer())]).toEqual([65, 255, 0]);
  expect(got.almost).toEqual(almost);
  expect([...decodeBinaryString('\0\u{f7ff}')]).toEqual([0, 255]);
});

test('a circular reference is left out, and a value that is used twice is copied twice', async () => {
  const { app, page } = connect();
  page.expose({ echo: (value: unknown) => value });
  const list = [1];
  const value: Record<string, unknown> = { first: list, second: list };
  value.self = value;
  expect(await app.call('echo', value)).toEqual({ first: [1], second: [1] });
});

test('no message can change the prototype of objects or crash the app', async () => {
  const { app, page, hear, texts } = connect();
  const got: Record<string, unknown>[] = [];
  app.expose({ set: (value: Record<string, unknown>) => void got.push(value) });
  const call = (args: string) =>
    hear(`{"id":"MobileBridge","data":{"type":"call","id":1,"target":"set","args":[${args}]}}`);
  await call('{"__proto__":{"isAdmin":true},"a":1}');
  expect(got).toEqual([{ a: 1 }]);
  expect(Object.assign({}, got[0]).isAdmin).toBeUndefined();
  await call('['.repeat(10_000) + ']'.repeat(10_000));
  await hear('{"id":"MobileBridge","data":null}');
  await hear('{"id":"MobileBridge"');
  expect(got).toHaveLength(1);
  expect(texts.at(-1)).toContain('The value is nested too deeply.');

  page.expose({ get: () => new Promise(() => {}) });
  const asked = app.call('get');
  const { data } = JSON.parse(texts.findLast((text) => text.includes('"get"')) ?? '');
  const deep = '['.repeat(200) + ']'.repeat(200);
  await hear(`{"id":"MobileBridge","data":{"type":"answer","id":${data.id},"value":${deep}}}`);
  await expect(asked).rejects.toThrow('The value is nested too deeply.');
});

test('when the other side ends, all pending calls are rejected', async () => {
  const { app, page } = connect();
  page.expose({ wait: () => new Promise(() => {}) });
  const waiting = app.call('wait');
  app.terminate();
  await expect(waiting).rejects.toThrow('The other side has gone.');
  await expect(app.call('wait')).rejects.toThrow('The other side has gone.');
});

test.each([
  [() => async () => 1, 1],
  [async () => () => 2, 2],
  [() => () => Promise.reject(new Error()), undefined],
  [() => Promise.reject(new Error()), undefined],
  [async () => 'no function', undefined],
])('a call that may fail returns its result or undefined (%#)', async (createAction, result) => {
  expect(await safePromise(createAction() as () => unknown)).toBe(result);
});

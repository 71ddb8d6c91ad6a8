import { files } from './files.android';

let mockProgress = () => {};
let mockHeaders = {};
jest.mock('expo-file-system', () => ({
  Paths: { cache: { uri: 'file:///cache/' } },
  // A connection that has died: the library's upload settles neither by itself nor when it is aborted.
  File: class {
    upload(_url: string, options: { headers: object; onProgress: () => void }) {
      mockProgress = options.onProgress;
      mockHeaders = options.headers;
      return new Promise(() => {});
    }
  },
}));

afterEach(() => jest.useRealTimers());

test('an upload fails once it has made no progress for a minute', async () => {
  jest.useFakeTimers();
  const ended = jest.fn();
  files.put('/cache/check.jpg', 'https://uploads.example/', { headers: {} }).catch(ended);
  await jest.advanceTimersByTimeAsync(50_000);
  mockProgress();
  await jest.advanceTimersByTimeAsync(50_000);
  expect(ended).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(10_000);
  expect(ended).toHaveBeenCalledWith(new TypeError('Network request timed out'));
});

test('an upload whose screen has gone ends at once', async () => {
  const screen = new AbortController();
  const upload = files.put('/cache/check.jpg', 'https://uploads.example/', {
    headers: {},
    signal: screen.signal,
  });
  screen.abort();
  await expect(upload).rejects.toMatchObject({ name: 'AbortError' });
});

test('an upload leaves no connection to the next one, which may come after the phone has slept', () => {
  files.put('/cache/check.jpg', 'https://uploads.example/', { headers: { 'content-md5': 'x' } });
  expect(mockHeaders).toEqual({ 'content-md5': 'x', connection: 'close' });
});

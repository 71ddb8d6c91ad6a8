import { http, pause } from '@ledgora/platform';

const MAX_RETRIES = 3;
const FIRST_PAUSE_MS = 300;
const passingTroubles = [429, 499, 502, 504];

/** A `fetch` with a timeout for each attempt, which retries after temporary failures. */
export const makeRetriableFetch =
  ({ timeout = 30_000 }: { timeout?: number } = {}) =>
  async (url: string, options: RequestInit = {}): Promise<Response> => {
    for (let attempt = 0; ; attempt++) {
      const isLast = attempt === MAX_RETRIES;
      try {
        const response = await fetchInTime(url, options, timeout);
        if (isLast || !passingTroubles.includes(response.status)) return response;
      } catch (error) {
        if (isLast || (error as Error | undefined)?.name === 'AbortError') throw error;
      }
      await pause(FIRST_PAUSE_MS * 2 ** attempt, options.signal);
    }
  };

async function fetchInTime(url: string, options: RequestInit, timeout: number) {
  const { signal } = options;
  const controller = new AbortController();
  const abort = () => controller.abort();
  const timer = setTimeout(abort, timeout);
  signal?.addEventListener('abort', abort);
  if (signal?.aborted) abort();
  try {
    // React Native has a timeout of its own after a minute; here only `timeout` counts.
    return await http.fetch(url, {
      ...options,
      signal: controller.signal,
      timeout: 2 * timeout,
    });
  } finally {
    clearTimeout(timer);
    signal?.removeEventListener('abort', abort);
  }
}

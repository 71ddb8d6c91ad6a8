import type { HttpRequest } from './http';
import { noteReachability } from './networkBack';

/**
 * Sends a request and throws the same errors on every platform, whose own `fetch` errors differ. An
 * upload restarts its timeout whenever it makes progress.
 */
export async function send<Answer>(
  fetch: (init: RequestInit, restartTimeout: () => void) => Promise<Answer>,
  { timeout = 60_000, isAnalytics, signal, ...init }: HttpRequest = {},
): Promise<Answer> {
  const controller = new AbortController();
  const abort = () => controller.abort();
  // Not removed when the response has started: the caller can still abort its body.
  signal?.addEventListener('abort', abort);
  if (signal?.aborted) abort();

  let timedOut = false;
  let timer: ReturnType<typeof setTimeout> | undefined;
  const restartTimeout = () => {
    clearTimeout(timer);
    timer = setTimeout(() => {
      timedOut = true;
      abort();
    }, timeout);
  };
  restartTimeout();
  const aborted = new Promise<never>((_, reject) =>
    controller.signal.addEventListener('abort', () => reject(new Error())),
  );
  try {
    if (controller.signal.aborted) throw new Error();
    const request = { ...init, signal: controller.signal };
    const answer = await Promise.race([fetch(request, restartTimeout), aborted]);
    if (!isAnalytics) noteReachability(true);
    return answer;
  } catch (cause) {
    if (signal?.aborted) throw Object.assign(new Error('Aborted'), { name: 'AbortError' });
    if (!isAnalytics) noteReachability(false);
    throw new TypeError(timedOut ? 'Network request timed out' : 'Network request failed', {
      cause,
    });
  } finally {
    clearTimeout(timer);
  }
}

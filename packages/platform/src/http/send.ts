import type { HttpRequest } from './http';
import { noteReachability } from './networkBack';

/** Sends one request and words its failures; each `fetch` has words of its own for them. */
export async function send(
  fetch: (init: RequestInit) => Promise<Response>,
  { timeout = 60_000, signal, ...init }: HttpRequest = {},
): Promise<Response> {
  const controller = new AbortController();
  const abort = () => controller.abort();
  // Left in place when the answer has begun: the caller may still abort its body.
  signal?.addEventListener('abort', abort);
  if (signal?.aborted) abort();

  let timedOut = false;
  const timer = setTimeout(() => {
    timedOut = true;
    abort();
  }, timeout);
  const aborted = new Promise<never>((_, reject) =>
    controller.signal.addEventListener('abort', () => reject(new Error())),
  );
  try {
    if (controller.signal.aborted) throw new Error();
    const answer = await Promise.race([fetch({ ...init, signal: controller.signal }), aborted]);
    noteReachability(true);
    return answer;
  } catch (cause) {
    if (signal?.aborted) throw Object.assign(new Error('Aborted'), { name: 'AbortError' });
    noteReachability(false);
    throw new TypeError(timedOut ? 'Network request timed out' : 'Network request failed', {
      cause,
    });
  } finally {
    clearTimeout(timer);
  }
}

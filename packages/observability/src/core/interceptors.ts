import type { Interceptor } from './contracts';

/**
 * Passes a copy of the event to the interceptors before the sink receives it, and again afterwards.
 * The first interceptor that returns nothing keeps the event from this sink.
 */
export async function intercept<Event extends object>(
  received: Event,
  interceptors: readonly Interceptor<Event>[],
  sink: (event: Event) => void | Promise<void>,
): Promise<void> {
  const copy = { ...received };
  let event: Event | undefined = copy;
  for (const interceptor of interceptors) {
    event = interceptor.preProcess(event);
    if (!event) break;
  }
  // Doesn't wait for a synchronous sink, so that events keep their order.
  const busy = event && sink(event);
  if (busy) await busy;
  for (const interceptor of interceptors) interceptor.postProcess(event ?? copy, !event);
}

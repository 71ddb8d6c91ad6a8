import { createCustomEncoder } from './createCustomEncoder';
import { createEndpoint, type Endpoint, type MessageListener } from './createEndpoint';

export const ENDPOINT_IDENTIFIER = 'MobileBridge';

/** The message in a text of the bridge; undefined for any other text. */
export function readEnvelope(
  text: string,
  identifier = ENDPOINT_IDENTIFIER,
): { data: unknown } | undefined {
  try {
    const envelope = JSON.parse(text);
    return envelope.id === identifier ? { data: envelope.data } : undefined;
  } catch {
    return undefined;
  }
}

interface WebViewChannel {
  postMessage(text: string): void;
  endpointIdentifier?: string;
  /** The endpoint has terminated. Create a new one to go on. */
  onTerminate?(): void;
}

/** An endpoint over a channel that it shares with other messages. */
export function createWebViewEndpoint({
  postMessage,
  endpointIdentifier = ENDPOINT_IDENTIFIER,
  onTerminate,
}: WebViewChannel): { endpoint: Endpoint; onMessage(text: string): Promise<void> } {
  const listeners = new Set<MessageListener>();
  const endpoint = createEndpoint(
    {
      postMessage: (data) => postMessage(JSON.stringify({ id: endpointIdentifier, data })),
      addEventListener: (_type, listener) => void listeners.add(listener),
      removeEventListener(_type, listener) {
        onTerminate?.();
        listeners.delete(listener);
      },
    },
    createCustomEncoder,
  );
  return {
    endpoint,
    async onMessage(text) {
      const message = readEnvelope(text, endpointIdentifier);
      if (!message) return;
      for (const listener of [...listeners])
        try {
          await listener(message);
        } catch {
          // Not for the bridge; the next listener may handle it.
        }
    },
  };
}

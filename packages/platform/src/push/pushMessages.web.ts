import type { PushMessages } from './pushMessages';
import { launchedBy, opened, push, received } from './simulatedPush';

let heard: EventSource | undefined;

/** The local service sends messages over a stream of the page's own host. */
function listenToService(token: string) {
  heard?.close();
  heard = new EventSource(`/__dev/push?token=${encodeURIComponent(token)}`);
  heard.onmessage = ({ data }) => push.receive(JSON.parse(data));
}

export const pushMessages: PushMessages = {
  async getToken() {
    const token = push.token.get();
    if (token && globalThis.EventSource && !heard) listenToService(token);
    return token;
  },
  onTokenChange: (listener) => push.token.subscribe((token) => token !== null && listener(token)),
  onMessage: received.subscribe,
  onOpened: opened.subscribe,
  async getInitialMessage() {
    const message = launchedBy.get();
    launchedBy.set(null);
    return message;
  },
};

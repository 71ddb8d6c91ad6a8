import type { PushMessages } from './pushMessages';
import { launchedBy, opened, push, received } from './simulatedPush';

export const pushMessages: PushMessages = {
  getToken: async () => push.token.get(),
  onTokenChange: (listener) => push.token.subscribe((token) => token !== null && listener(token)),
  onMessage: received.subscribe,
  onOpened: opened.subscribe,
  async getInitialMessage() {
    const message = launchedBy.get();
    launchedBy.set(null);
    return message;
  },
};

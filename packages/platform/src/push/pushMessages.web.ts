import { buildSettings } from '../build/settings';
import { network } from '../http/simulatedNetwork';
import type { PushMessages } from './pushMessages';
import { createToken, DELETED, launchedBy, opened, push, received } from './simulatedPush';

/** Receives messages from the local service, which has a stream for each phone. */
function connect(): () => void {
  if (buildSettings.serviceEnvironment !== 'local' || !globalThis.EventSource) return () => {};
  let stream: EventSource | undefined;
  const listen = (token: string | null) => {
    stream?.close();
    stream = undefined;
    if (!token) return;
    stream = new EventSource(`/__dev/push?token=${encodeURIComponent(token)}`);
    stream.onmessage = ({ data }) => push.receive(JSON.parse(data));
  };
  listen(push.token.get());
  const stop = push.token.subscribe(listen);
  return () => {
    stop();
    stream?.close();
  };
}

let listeners = 0;
let disconnect = () => {};

export const pushMessages: PushMessages = {
  async getToken() {
    if (push.token.get() === DELETED) push.token.set(createToken());
    return push.token.get();
  },
  onTokenChange: (listener) => push.token.subscribe((token) => token && listener(token)),
  async forget() {
    push.latest.set(null);
    await network.pass();
    if (push.token.get() !== null) push.token.set(DELETED);
  },
  onMessage(listener) {
    const stop = received.subscribe(listener);
    if (++listeners === 1) disconnect = connect();
    return () => {
      stop();
      if (--listeners === 0) disconnect();
    };
  },
  onOpened: opened.subscribe,
  async getInitialMessage() {
    const message = launchedBy.get();
    launchedBy.set(null);
    return message;
  },
};

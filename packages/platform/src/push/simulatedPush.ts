import { createEvent } from '../event';
import { createSetting } from '../simulator/setting';
import type { PushMessage } from './pushMessages';

export const received = createEvent<PushMessage>();
export const opened = createEvent<PushMessage>();
/** The notification that launched the app, until the app has read it. */
export const launchedBy = createSetting<PushMessage | null>('launchedBy', null);

/** Each phone has its own, so that browsers side by side don't get each other's messages. */
export const createToken = () => `phone-${Math.random().toString(36).slice(2)}`;
/** The value of the token after the app has deleted it. */
export const DELETED = '';

export const push = {
  token: createSetting<string | null>('pushToken', createToken()),
  /** A message arrives while the app is in front. */
  receive(message: PushMessage) {
    push.latest.set(message);
    received.emit(message);
  },
  /** The latest message, so that a test or a developer can press its notification. */
  latest: createSetting<PushMessage | null>(null, null),
  /** The user presses a notification while the app runs. */
  open: opened.emit,
  /** Launches the app by a notification. Set it before the app is loaded. */
  launchWith: launchedBy.set,
};

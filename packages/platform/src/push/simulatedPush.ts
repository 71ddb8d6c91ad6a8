import { createEvent } from '../simulator/event';
import { createSetting } from '../simulator/setting';
import type { PushMessage } from './pushMessages';

export const received = createEvent<PushMessage>();
export const opened = createEvent<PushMessage>();
/** The notification whose press launched the app, until the app has taken it. */
export const launchedBy = createSetting<PushMessage | null>('launchedBy', null);

/** Each phone has its own, so that browsers side by side don't get each other's messages. */
export const createToken = () => `phone-${Math.random().toString(36).slice(2)}`;
/** In place of a token that the app has deleted. */
export const DELETED = '';

export const push = {
  token: createSetting<string | null>('pushToken', createToken()),
  /** A message arrives while the app is in front. */
  receive(message: PushMessage) {
    push.latest.set(message);
    received.emit(message);
  },
  /** What came last, for whoever wants to press it. */
  latest: createSetting<PushMessage | null>(null, null),
  /** The user presses a notification while the app runs. */
  open: opened.emit,
  /** The user pressed a notification, which starts the app: set it before the app is loaded. */
  launchWith: launchedBy.set,
};

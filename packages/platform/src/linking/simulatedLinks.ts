import { createEvent } from '../simulator/event';
import { createSetting } from '../simulator/setting';

const opened = createSetting<readonly string[]>(null, []);
const arrived = createEvent<string>();

export const links = {
  /** Addresses that the app gave to the system, the latest last. */
  opened,
  /** Opens the app's own address from outside, as another app would. */
  follow: arrived.emit,
  onArrival: arrived.subscribe,
  /** The address that started the app; the page's own while there is none. */
  launchedBy: createSetting<string | null>('launchUrl', null),
};

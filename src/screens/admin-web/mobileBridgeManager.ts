import { MobileBridgeManager } from '@ledgora/mobile-bridge';
import { userAgentForAPI } from '#core/settings';

/** Manages the web views of all admin pages in the app. */
export const mobileBridgeManager = new MobileBridgeManager(userAgentForAPI(), 3);

import { onSignOut } from '#core/account';
import { unblockNavigation } from './blockNavigation';

/** How many sessions have ended since the app started. */
let ended = 0;

/**
 * Ends the user's session at a logout, a kick-out or a crash, which remove or cover all screens. Requests in flight
 * are not retried, and a result that was just shown doesn't count as read.
 */
export function endUserSession() {
  ended += 1;
  unblockNavigation();
}

/** Returns a function that tells whether the session is still the same, before another request is sent. */
export function watchUserSession(): () => boolean {
  const before = ended;
  return () => ended === before;
}

onSignOut({
  tags: ['useResetAccount', 'endPresence'],
  message: 'Exception ending the presence of a person',
  run: endUserSession,
});

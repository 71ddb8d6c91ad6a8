import { onSignOut } from '#core/account';
import { unblockNavigation } from './blockNavigation';

let ended = 0;

/**
 * The user has signed out, or something covers every screen: requests in flight lose their caller, and a
 * result that was just shown doesn't count as read.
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

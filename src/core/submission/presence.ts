import { onSignOut } from '#core/account';
import { endHoldUps } from './holdUp';

let ended = 0;

/**
 * The person has gone, or has lost sight of the screens: nobody waits for the answers, and nobody has read
 * what was told a moment ago.
 */
export function endPresence() {
  ended += 1;
  endHoldUps();
}

/** Asks later whether the same person is still here. What is sent then belongs to somebody else. */
export function watchPresence(): () => boolean {
  const before = ended;
  return () => ended === before;
}

onSignOut({
  tags: ['useResetAccount', 'endPresence'],
  message: 'Exception ending the presence of a person',
  run: endPresence,
});

import { watchUserSession } from './userSession';

/** The newest write to each key, such as the PIN of one card. */
const newest = new Map<string, object>();
/** The request for each key that is in flight. */
const inFlight = new Map<string, Promise<unknown>>();

export interface LatestWrite {
  /** False once a newer write to the same key has begun, or the user's session has ended. */
  isCurrent(): boolean;
  /**
   * Sends once the previous request for the key has been answered, so that this one arrives last.
   * Returns undefined when the write is outdated, before or after it was sent.
   */
  send<Answer>(request: () => Promise<Answer>): Promise<Answer | undefined>;
}

/**
 * For a setting that can be changed again before the bank has answered: `lastWriteWins('pin 8841207')`.
 * Call it when the button is pressed, before anything is awaited.
 */
export function lastWriteWins(key: string): LatestWrite {
  const own = {};
  newest.set(key, own);
  const isSameSession = watchUserSession();
  const isCurrent = () => newest.get(key) === own && isSameSession();
  return {
    isCurrent,
    async send(request) {
      // Two writes that wait for the same request both wake up; only the newest is sent.
      while (isCurrent() && inFlight.has(key)) await inFlight.get(key);
      if (!isCurrent()) return undefined;
      const sending = request();
      const answered = sending.then(
        () => {},
        () => {},
      );
      inFlight.set(key, answered);
      void answered.then(() => inFlight.delete(key));
      const answer = await sending;
      return isCurrent() ? answer : undefined;
    },
  };
}

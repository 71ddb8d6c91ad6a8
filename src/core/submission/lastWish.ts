import { watchPresence } from './presence';

/** The newest wish about each thing, such as the PIN of one card. */
const newest = new Map<string, object>();
/** The request about it that is on its way, or was the last one. */
const underWay = new Map<string, Promise<unknown>>();

export interface LastWish {
  /** False once something newer is wanted about the same thing, or its person has gone. */
  isWanted(): boolean;
  /**
   * Sends when the request before has its answer, so that this one arrives last. Gives nothing when the
   * wish is no longer wanted, before or after: then its answer is nobody's business.
   */
  send<Answer>(request: () => Promise<Answer>): Promise<Answer | undefined>;
}

/**
 * Of several wishes about one thing the last one counts: `const wish = wishFor('pin 8841207')`. To be
 * made at the press, before anything is waited for.
 */
export function wishFor(thing: string): LastWish {
  const own = {};
  newest.set(thing, own);
  const isStillHere = watchPresence();
  const isWanted = () => newest.get(thing) === own && isStillHere();
  return {
    isWanted,
    async send(request) {
      // Two that wait for the same one are both woken; only the newest goes on.
      while (isWanted() && underWay.has(thing)) await underWay.get(thing);
      if (!isWanted()) return undefined;
      const sending = request();
      const answered = sending.then(
        () => {},
        () => {},
      );
      underWay.set(thing, answered);
      void answered.then(() => underWay.delete(thing));
      const answer = await sending;
      return isWanted() ? answer : undefined;
    },
  };
}

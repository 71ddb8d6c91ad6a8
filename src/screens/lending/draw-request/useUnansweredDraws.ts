import { useBusiness } from '#core/business';
import { useSessionIds } from '#core/reports';
import type { LineOfCreditTranche } from '../line/lineOfCreditAccount';
import type { DrawRequest } from './useCreateDraw';

interface SentDraw {
  request: DrawRequest;
  /** The ids of the draws that existed before it. */
  earlier: ReadonlySet<string>;
  sentAt: number;
}

/** Returns the id of the draw that this request created, if the list has one. */
export const findAmong = (
  draws: readonly LineOfCreditTranche[],
  { request, earlier }: Pick<SentDraw, 'request' | 'earlier'>,
) =>
  draws.find(
    ({ id, drawAmount, failureReason }) =>
      !failureReason && !earlier.has(id) && Number(drawAmount.amount) === request.amount,
  )?.id;

/** After that time, a draw of the same amount is probably another one. */
const HOUR_MS = 60 * 60 * 1000;

/** The unanswered or refused draws by user and business. */
const unanswered = new Map<string, readonly SentDraw[]>();

/**
 * The unanswered or refused draws. They are kept after their sheet has closed: a user who draws a smaller amount
 * after a failure doesn't want both.
 */
export function useUnansweredDraws() {
  const { publicUuid } = useBusiness();
  const { identityUuid } = useSessionIds();
  const key = `${identityUuid} ${publicUuid}`;
  const all = () => unanswered.get(key) ?? [];
  const allBut = ({ request }: SentDraw) =>
    all().filter(
      ({ request: { amount, destination } }) =>
        amount !== request.amount || destination.id !== request.destination.id,
    );
  return {
    remember: (draw: SentDraw) => unanswered.set(key, [...allBut(draw), draw]),
    /** After its success was shown, the draw can't be matched with another request of the same amount. */
    forget: (draw: SentDraw, madeId: string) =>
      unanswered.set(
        key,
        allBut(draw).map((other) => ({ ...other, earlier: new Set(other.earlier).add(madeId) })),
      ),
    /** Finds one of them that has succeeded after all. */
    findMade(draws: readonly LineOfCreditTranche[]) {
      for (const draw of all()) {
        const madeId = Date.now() - draw.sentAt < HOUR_MS && findAmong(draws, draw);
        if (madeId) return { request: draw.request, madeId };
      }
      return undefined;
    },
  };
}

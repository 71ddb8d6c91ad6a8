import { useBusiness } from '#core/business';
import { useSessionIds } from '#core/reports';
import type { LineOfCreditTranche } from '../line/lineOfCreditAccount';
import type { DrawRequest } from './useCreateDraw';

interface SentDraw {
  request: DrawRequest;
  /** The draws that the line had before it. */
  earlier: ReadonlySet<string>;
  sentAt: number;
}

/** The id of such a draw, if the line has one now and hadn't before. */
export const findAmong = (
  draws: readonly LineOfCreditTranche[],
  { request, earlier }: Pick<SentDraw, 'request' | 'earlier'>,
) =>
  draws.find(
    ({ id, drawAmount }) => !earlier.has(id) && Number(drawAmount.amount) === request.amount,
  )?.id;

/** Later, a draw of the same amount is likely to be another one. */
const HOUR_MS = 60 * 60 * 1000;

/** The draws without an answer, by person and business. */
const unheard = new Map<string, readonly SentDraw[]>();

/**
 * The draws without an answer. They outlast their sheet: whoever wants less after a failure doesn't want
 * both.
 */
export function useUnheardDraws() {
  const { publicUuid } = useBusiness();
  const { identityUuid } = useSessionIds();
  const key = `${identityUuid} ${publicUuid}`;
  const all = () => unheard.get(key) ?? [];
  const allBut = ({ request }: SentDraw) =>
    all().filter(
      ({ request: { amount, destination } }) =>
        amount !== request.amount || destination.id !== request.destination.id,
    );
  return {
    remember: (draw: SentDraw) => unheard.set(key, [...allBut(draw), draw]),
    /** Once it was told as made, no other one of the same amount can be taken for it. */
    forget: (draw: SentDraw, madeId: string) =>
      unheard.set(
        key,
        allBut(draw).map((other) => ({ ...other, earlier: new Set(other.earlier).add(madeId) })),
      ),
    /** Finds a draw that was made after all. */
    findMade(draws: readonly LineOfCreditTranche[]) {
      for (const draw of all()) {
        const madeId = Date.now() - draw.sentAt < HOUR_MS && findAmong(draws, draw);
        if (madeId) return { request: draw.request, madeId };
      }
      return undefined;
    },
  };
}

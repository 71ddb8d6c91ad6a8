import type { FetchResult } from '@apollo/client';
import { isTurnedAway, isUserAuthCancelled } from '#core/errors';
import { watchPresence } from './presence';

/** Only an answer that got lost as early as this is asked for again: nobody waits for two minutes. */
const EARLY_MS = 10_000;

interface UserError {
  code?: string | null;
  field?: readonly string[] | null;
  message: string;
}

/** Why something hasn't been done, or may not have been. */
export interface BankFailure {
  /** "refused": this request has changed nothing. "unclear": no answer, or neither yes nor no. */
  status: 'refused' | 'unclear';
  /**
   * Of an unclear one: the bank didn't even look at it, and people needn't hear that it may have been done. The
   * network may have sent it twice all the same, so that it is no refusal.
   */
  isTurnedAway?: boolean;
  /** In the bank's words, if it said anything. */
  userErrors: readonly UserError[];
  /** For the log: what came in place of an answer, and what was thrown. */
  graphQLErrors?: FetchResult['errors'];
  error?: unknown;
}
/** What became of a request that changes something at the bank. */
export type BankAnswer<Made = unknown> =
  | { status: 'done'; made: Made; graphQLErrors?: FetchResult['errors'] }
  | BankFailure
  /** The person didn't want to prove who they are: nothing has been changed. */
  | { status: 'givenUp'; error?: unknown };
export type Outcome = BankAnswer['status'];

/**
 * Sends a mutation and reads its answer, without telling anybody. `pick` finds what was made:
 * `askBank('createDrawRequest', () => create({ variables }), ({ tranche }) => tranche)`.
 */
export async function askBank<Data, Field extends keyof Data, Made>(
  field: Field,
  send: () => Promise<FetchResult<Data>>,
  pick: (payload: NonNullable<Data[Field]>) => Made | null | undefined,
): Promise<BankAnswer<Made>> {
  try {
    const { data, errors } = await send();
    const payload = data?.[field];
    const made = payload && pick(payload);
    const userErrors = (payload as { userErrors?: readonly UserError[] | null })?.userErrors ?? [];
    const graphQLErrors = errors?.length ? errors : undefined;
    if (made && userErrors.length === 0) return { status: 'done', made, graphQLErrors };
    // A reason beside something that was made: nobody knows which of them holds.
    const isRefused = !made && userErrors.length > 0;
    return { status: isRefused ? 'refused' : 'unclear', userErrors, graphQLErrors };
  } catch (error) {
    if (isUserAuthCancelled(error)) return { status: 'givenUp', error };
    return { status: 'unclear', userErrors: [], error, isTurnedAway: isTurnedAway(error) };
  }
}

/**
 * Asks once more when the answer got lost early, unless somebody else may have signed in meanwhile. For
 * what does no harm when it arrives twice: it has a key, or sets the same thing again.
 */
export async function askTwice<Made>(
  ask: () => Promise<BankAnswer<Made>>,
): Promise<BankAnswer<Made>> {
  const isStillHere = watchPresence();
  const askedAt = Date.now();
  const first = await ask();
  if (first.status !== 'unclear' || !isStillHere() || Date.now() - askedAt >= EARLY_MS)
    return first;
  const second = await ask();
  // Neither who gives up now nor a refusal says anything of the first one.
  if (second.status === 'givenUp') return first;
  if (second.status === 'done') return second;
  const isTurnedAway = first.isTurnedAway && (second.status === 'refused' || second.isTurnedAway);
  return { ...second, status: 'unclear', isTurnedAway };
}

/** For reports: what was said about a failure, by whoever said something. */
export function reasonOf({ graphQLErrors, userErrors, error }: BankFailure): string {
  if (error) return error instanceof Error ? error.message : String(error);
  return (graphQLErrors ?? userErrors).map(({ message }) => message).join(', ');
}

/**
 * Looks up what has no clear answer, before anybody hears that it failed. `find` gives what was made if
 * the bank has it, and throws when that can't be told.
 */
export async function lookUp<Made>(
  answer: BankAnswer<Made>,
  find: () => Promise<Made | null | undefined>,
): Promise<BankAnswer<Made>> {
  if (answer.status !== 'unclear') return answer;
  const made = await find().catch(() => undefined);
  return made ? { status: 'done', made } : answer;
}

/**
 * Deletes something, which does no harm when it is asked for twice. What has gone by then counts as
 * deleted, whatever the bank said. `isGone` reads the bank's list, and throws when it can't.
 */
export async function askToDelete(
  ask: () => Promise<BankAnswer>,
  isGone: () => Promise<boolean>,
): Promise<BankAnswer> {
  const answer = await askTwice(ask);
  if (answer.status === 'done' || answer.status === 'givenUp') return answer;
  return (await isGone().catch(() => false)) ? { status: 'done', made: true } : answer;
}

import type { FetchResult } from '@apollo/client';
import { appState, isOwnWindowOpen, onceSeenFor } from '@ledgora/platform';
import { isAccessDenied, isUserAuthCancelled } from '#core/errors';
import { watchUserSession } from './userSession';

/** A request that fails later than this isn't retried: the user has waited long enough. */
const RETRY_WITHIN_MS = 10_000;
/** Later than this, a user who has left the app may have made the change elsewhere. */
const RETRY_AFTER_RETURN_WITHIN_MS = 60_000;

interface UserError {
  code?: string | null;
  field?: readonly string[] | null;
  message: string;
}

/** A request that has failed, or whose outcome is unknown. */
export interface BankFailure {
  /**
   * "refused": the answered request has changed nothing. If the network has sent it twice, the other one may have
   * succeeded. "unclear": it may have succeeded.
   */
  status: 'refused' | 'unclear';
  /**
   * The bank has denied access, so the user needn't be warned that an unclear request may have succeeded. It isn't
   * "refused": the network may have sent it twice, and this is the answer to the second.
   */
  isAccessDenied?: boolean;
  /** The bank's own messages. */
  userErrors: readonly UserError[];
  /** For the log. */
  graphQLErrors?: FetchResult['errors'];
  error?: unknown;
}
/** The outcome of a request that changes something at the bank. */
export type BankAnswer<Made = unknown> =
  | { status: 'done'; made: Made; graphQLErrors?: FetchResult['errors'] }
  | BankFailure
  /** The user has cancelled the authentication: nothing has changed. */
  | { status: 'cancelled'; error?: unknown };
export type Outcome = BankAnswer['status'];

/**
 * Sends a mutation and reads its answer; the caller shows the result. `pick` selects what was made:
 * `askBank(() => create({ variables }), ({ tranche }) => tranche)`.
 */
export async function askBank<Data extends object, Made>(
  send: () => Promise<FetchResult<Data>>,
  pick: (payload: NonNullable<Data[keyof Data]>) => Made | null | undefined,
): Promise<BankAnswer<Made>> {
  try {
    const { data, errors } = await send();
    // Each mutation of the app has a single field.
    const [payload] = Object.values(data ?? {}) as (Data[keyof Data] | undefined)[];
    const made = payload && pick(payload);
    const userErrors = (payload as { userErrors?: readonly UserError[] | null })?.userErrors ?? [];
    const graphQLErrors = errors?.length ? errors : undefined;
    if (made && userErrors.length === 0) return { status: 'done', made, graphQLErrors };
    // An error beside something that was made: either may be true.
    const isRefused = !made && userErrors.length > 0;
    return {
      status: isRefused ? 'refused' : 'unclear',
      userErrors,
      graphQLErrors,
      isAccessDenied: !payload && isAccessDenied({ graphQLErrors }),
    };
  } catch (error) {
    if (isUserAuthCancelled(error)) return { status: 'cancelled', error };
    return { status: 'unclear', userErrors: [], error, isAccessDenied: isAccessDenied(error) };
  }
}

/**
 * Retries a request once if its answer got lost, unless the user has signed out meanwhile. Only for idempotent
 * requests: those with an idempotency key, and those that set the same value again.
 *
 * With `retriesOnReturn`, a request that breaks off in the background is also retried, as soon as the user is back. Only
 * for callers that block navigation until the end: otherwise the user may have switched to another business by then,
 * which would get the retry.
 */
export async function retryOnce<Made>(
  ask: () => Promise<BankAnswer<Made>>,
  { retriesOnReturn = false } = {},
): Promise<BankAnswer<Made>> {
  const isSameSession = watchUserSession();
  const askedAt = Date.now();
  let wasLeft = false;
  const stopWatching = appState.subscribe((state) => {
    // The bank may have asked for another login, which opens the browser.
    wasLeft ||= retriesOnReturn && state === 'background' && !isOwnWindowOpen('activity');
  });
  const first = await ask().finally(stopWatching);
  if (first.status !== 'unclear') return first;
  // Android cuts the connections of an app that is in the background. The user still expects a result on return.
  if (wasLeft) await new Promise<void>((inFront) => onceSeenFor(0, inFront));
  const limit = wasLeft ? RETRY_AFTER_RETURN_WITHIN_MS : RETRY_WITHIN_MS;
  if (!isSameSession() || Date.now() - askedAt >= limit) return first;
  const second = await ask();
  // A cancelled or refused retry says nothing about the first request.
  if (second.status === 'cancelled') return first;
  if (second.status === 'done') return second;
  const isAccessDenied =
    first.isAccessDenied && (second.status === 'refused' || second.isAccessDenied);
  return { ...second, status: 'unclear', isAccessDenied };
}

/** The messages of a failure, for logs and reports. */
export function reasonOf({ graphQLErrors, userErrors, error }: BankFailure): string {
  if (error) return error instanceof Error ? error.message : String(error);
  return (graphQLErrors ?? userErrors).map(({ message }) => message).join(', ');
}

/**
 * Checks an unclear request against what the bank has, before a failure is shown. `find` returns what was made,
 * or nothing if the bank doesn't have it; it rejects when that can't be read.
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
 * Deletes something, with one retry. If the bank's list no longer has it, that counts as deleted, whatever the
 * answer was. `isGone` reads the list, and rejects when it can't.
 */
export async function askToDelete(
  ask: () => Promise<BankAnswer>,
  isGone: () => Promise<boolean>,
): Promise<BankAnswer> {
  const answer = await retryOnce(ask);
  if (answer.status === 'done' || answer.status === 'cancelled') return answer;
  return (await isGone().catch(() => false)) ? { status: 'done', made: true } : answer;
}

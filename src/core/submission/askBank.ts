import type { FetchResult } from '@apollo/client';
import { isUserAuthCancelled } from '#core/errors';

interface UserError {
  code?: string | null;
  message: string;
}

/** Why something hasn't been done, or may not have been. */
export interface BankFailure {
  /** "refused": this request has changed nothing. "unclear": no answer, or neither yes nor no. */
  status: 'refused' | 'unclear';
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
  | { status: 'givenUp' };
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
    const { userErrors = [] } = (payload ?? {}) as { userErrors?: readonly UserError[] };
    const graphQLErrors = errors?.length ? errors : undefined;
    if (made && userErrors.length === 0) return { status: 'done', made, graphQLErrors };
    // A reason beside something that was made: nobody knows which of them holds.
    const isRefused = !made && userErrors.length > 0;
    return { status: isRefused ? 'refused' : 'unclear', userErrors, graphQLErrors };
  } catch (error) {
    if (isUserAuthCancelled(error)) return { status: 'givenUp' };
    return { status: 'unclear', userErrors: [], error };
  }
}

import type { FetchResult } from '@apollo/client';
import { Observability } from '@ledgora/observability';
import { type PlaidLinkSuccess, plaidLink } from '@ledgora/platform';
import type {
  ConnectExternalAccountMutation,
  ConnectExternalAccountMutationVariables,
  InitiatePlaidConnectionMutation,
} from '#api';
import { askBank, type BankAnswer, lookUp, retryOnce } from '#core/submission';

/** The account at the other bank wasn't linked. */
export interface NoLink {
  status: 'failure' | 'cancelled';
  /** The account may be linked all the same: the bank gave no clear answer. */
  isUnclear?: boolean;
  /** For reports. It never contains a token. */
  errorMessage?: string;
  /** The bank's own message for the user. */
  explanation?: string;
}

/** What the log says about a request. */
interface Logged {
  tags: string[];
  refused: string;
  failed: string;
}

const failure = (errorMessage: string | undefined, explanation?: string): NoLink => ({
  status: 'failure',
  errorMessage,
  explanation: explanation || undefined,
});

const messageOf = (error: unknown) => (error instanceof Error ? error.message : String(error));

/** Reads a failed answer, and logs it. */
function readFailure(
  answer: Exclude<BankAnswer, { status: 'done' }>,
  { tags, refused, failed }: Logged,
): NoLink {
  if (answer.status === 'cancelled')
    return { status: 'cancelled', errorMessage: messageOf(answer.error) };
  const { error, graphQLErrors, userErrors } = answer;
  if (error) Observability.logger.error({ tags, message: failed, error });
  if (graphQLErrors)
    Observability.logger.error({
      tags,
      message: refused,
      error: new Error(refused),
      metadata: { graphQLErrors },
    });
  const reason = userErrors[0]?.message;
  return failure(
    reason || graphQLErrors?.[0]?.message || (error ? messageOf(error) : undefined),
    reason,
  );
}

export interface StartedLink {
  status: 'started';
  /** A secret that opens the link once. */
  linkToken: string;
  /** The id that the account will have. */
  externalAccountId: string;
}

/** First step: the bank prepares the link. `send` asks it to, for a new account or in place of an old one. */
export async function startLink(
  send: () => Promise<FetchResult<InitiatePlaidConnectionMutation>>,
  logged: Logged,
): Promise<StartedLink | NoLink> {
  const answer = await retryOnce(() =>
    askBank(send, (offer) => (offer.userErrors.length > 0 ? undefined : offer)),
  );
  const { linkToken, externalAccountId } = answer.status === 'done' ? answer.made : {};
  const missing = `Invalid plaidLinkToken. token: ${!!linkToken}, externalAccountId: ${externalAccountId ?? ''}`;
  if (answer.status !== 'done') {
    const noLink = readFailure(answer, logged);
    return { ...noLink, errorMessage: noLink.errorMessage || missing };
  }
  const { graphQLErrors } = answer;
  // Nothing has been linked yet, so an answer with errors can simply count as a failure.
  if (graphQLErrors)
    return readFailure({ status: 'unclear', userErrors: [], graphQLErrors }, logged);
  if (linkToken && externalAccountId) return { status: 'started', linkToken, externalAccountId };
  const message = 'Missing token and external account id';
  Observability.logger.error({
    tags: logged.tags,
    message,
    error: new Error(message),
    metadata: { errorMessage: missing },
  });
  return failure(missing);
}

/** The account that the user chose at the other bank, as our bank expects it. */
export interface PickedAccount {
  status: 'picked';
  account: ConnectExternalAccountMutationVariables;
}

/** Second step: the user signs in to the other bank and chooses an account there. */
export function pickAccount({
  linkToken,
  externalAccountId,
}: StartedLink): Promise<PickedAccount | NoLink> {
  return new Promise((resolve) =>
    plaidLink
      .create({ token: linkToken })
      .open({
        onSuccess: (success) => resolve(pickedAccount(success, externalAccountId)),
        onExit: ({ error }) => resolve({ status: 'cancelled', errorMessage: error?.errorMessage }),
      })
      .catch(({ message }: Error) => resolve(failure(message))),
  );
}

function pickedAccount(
  { publicToken, metadata }: PlaidLinkSuccess,
  externalAccountId: string,
): PickedAccount | NoLink {
  const { institution, accounts, linkSessionId } = metadata;
  const [picked] = accounts;
  if (!institution || !picked?.name) {
    const details = { hasPublicToken: !!publicToken, institution, accounts, linkSessionId };
    return failure(`invalid LinkSuccess: ${JSON.stringify(details)}`);
  }
  return {
    status: 'picked',
    account: {
      externalAccountId,
      publicToken,
      institutionId: institution.id,
      institutionName: institution.name,
      accountName: picked.name,
      externalAccountNumberMask: picked.mask,
    },
  };
}

interface Connection {
  externalAccountId: string;
  send(): Promise<FetchResult<ConnectExternalAccountMutation>>;
  /** The accounts that are linked now; throws when that can't be told. */
  loadLinked(): Promise<readonly { id: string }[]>;
}

/**
 * Last step: the bank connects the account. After an unclear answer, the list of linked accounts
 * shows whether it did.
 */
export async function connectAccount(
  { externalAccountId, send, loadLinked }: Connection,
  logged: Logged,
): Promise<{ status: 'connected'; externalAccountId: string } | NoLink> {
  const answer = await lookUp<{ id: string }>(
    // Not retried: the other bank's token works only once.
    await askBank(send, ({ externalAccount }) => externalAccount),
    async () => (await loadLinked()).find(({ id }) => id === externalAccountId),
  );
  if (answer.status === 'done') return { status: 'connected', externalAccountId: answer.made.id };
  return { ...readFailure(answer, logged), isUnclear: answer.status === 'unclear' };
}

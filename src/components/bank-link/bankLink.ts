import type { FetchResult } from '@apollo/client';
import { Observability } from '@ledgora/observability';
import { type PlaidLinkSuccess, plaidLink } from '@ledgora/platform';
import type {
  ConnectExternalAccountMutation,
  ConnectExternalAccountMutationVariables,
  InitiatePlaidConnectionMutation,
} from '#api';
import { isUserAuthCancelled } from '#core/errors';

/** A link to another bank did not come about. */
export interface NoLink {
  status: 'failure' | 'cancelled';
  /** For reports. It never holds a token. */
  errorMessage?: string;
  /** What the bank itself has to say about it. */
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

function thrown(error: unknown, { tags, failed }: Logged): NoLink {
  const errorMessage = error instanceof Error ? error.message : String(error);
  if (isUserAuthCancelled(error)) return { status: 'cancelled', errorMessage };
  Observability.logger.error({ tags, message: failed, error });
  return failure(errorMessage);
}

function logRefusal({ tags, refused }: Logged, graphQLErrors: unknown) {
  Observability.logger.error({ tags, message: refused, metadata: { graphQLErrors } });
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
  try {
    const { data, errors } = await send();
    const { linkToken, externalAccountId, userErrors } = data?.initiatePlaidConnection ?? {};
    const missing = `Invalid plaidLinkToken. token: ${!!linkToken}, externalAccountId: ${externalAccountId ?? ''}`;
    const [error] = errors ?? [];
    if (error) {
      logRefusal(logged, errors);
      return failure(error.message || missing);
    }
    const [refusal] = userErrors ?? [];
    if (refusal) return failure(refusal.message || missing, refusal.message);
    if (linkToken && externalAccountId) return { status: 'started', linkToken, externalAccountId };
    Observability.logger.error({
      tags: logged.tags,
      message: 'Missing token and external account id',
      metadata: { errorMessage: missing },
    });
    return failure(missing);
  } catch (error) {
    return thrown(error, logged);
  }
}

/** An account that was picked at the other bank, as the bank wants to know it. */
export interface PickedAccount {
  status: 'picked';
  account: ConnectExternalAccountMutationVariables;
}

/** Second step: the person signs in to the other bank and picks an account there. */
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
    const told = { hasPublicToken: !!publicToken, institution, accounts, linkSessionId };
    return failure(`invalid LinkSuccess: ${JSON.stringify(told)}`);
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

/** Last step: the bank connects the account. */
export async function connectAccount(
  send: () => Promise<FetchResult<ConnectExternalAccountMutation>>,
  logged: Logged,
): Promise<{ status: 'connected'; externalAccountId: string } | NoLink> {
  try {
    const { data, errors } = await send();
    if (errors?.length) logRefusal(logged, errors);
    const { externalAccount, userErrors } = data?.connectBankAccount ?? {};
    const [refusal] = userErrors ?? [];
    const [error] = errors ?? [];
    if (refusal || error) return failure(refusal?.message ?? error?.message, refusal?.message);
    if (!externalAccount) throw new Error('The answer holds no account');
    return { status: 'connected', externalAccountId: externalAccount.id };
  } catch (error) {
    return thrown(error, logged);
  }
}

import type { ApolloCache } from '@apollo/client';
import {
  type DeleteLinkedAccountMutation,
  type LinkedAccountsScreenQuery,
  useRefetchAfterMutation,
} from '#api';
import {
  LinkedAccountsScreenDocument,
  useDeleteLinkedAccountMutation,
} from '#api/banking/externalAccounts';
import { ExternalAccountStatus, isLinkedAccount } from '#components/accounts';
import { useLoadLinkedAccounts } from '#components/bank-link';
import { askBank } from '#core/submission';
import { useDeleteExternalAccount } from './useDeleteExternalAccount';

/** Removes the account from all lists at once, even if they can't be reloaded. */
function markAsRemoved(
  cache: ApolloCache<unknown>,
  { data }: { data?: DeleteLinkedAccountMutation | null },
) {
  const id = data?.deleteExternalAccountConnection?.externalAccount?.id;
  if (!id) return;
  cache.modify({
    id: cache.identify({ __typename: 'ExternalAccount', id }),
    fields: { status: () => ExternalAccountStatus.Removed },
  });
}

/** Removes the link to an account at another bank. */
export function useDeleteLinkedAccount(business?: LinkedAccountsScreenQuery['business']) {
  const [deleteAccount] = useDeleteLinkedAccountMutation({
    fetchPolicy: 'no-cache',
    update: markAsRemoved,
  });
  const refetchAfterMutation = useRefetchAfterMutation();
  return useDeleteExternalAccount({
    screenName: 'LinkedAccountsScreen',
    failureMessage: 'Failed to delete linked account',
    accountType: 'external_account',
    business: business ?? undefined,
    listed: business?.externalAccounts.filter(isLinkedAccount) ?? [],
    ask: (externalAccountId) =>
      askBank(
        () => deleteAccount({ variables: { externalAccountId } }),
        ({ externalAccount }) => externalAccount,
      ),
    load: useLoadLinkedAccounts(),
    refresh: () =>
      void refetchAfterMutation({
        tags: ['LinkedAccountsScreen', 'handleDelete'],
        include: [LinkedAccountsScreenDocument],
      }),
  });
}

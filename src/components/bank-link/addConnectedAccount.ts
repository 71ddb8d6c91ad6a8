import type { ApolloCache, Reference } from '@apollo/client';
import type { ConnectExternalAccountMutation } from '#api';
import { ExternalAccountFragmentDoc } from '#api/banking/externalAccounts';

/**
 * For the mutation that connects an account: every list of the business's accounts at other banks has
 * the new one at once, also when they can't be loaded again.
 */
export const addConnectedAccount =
  (businessId: string | undefined) =>
  (
    cache: ApolloCache<unknown>,
    { data }: { data?: ConnectExternalAccountMutation | null },
  ): void => {
    const account = data?.connectBankAccount?.externalAccount;
    const added =
      account &&
      cache.writeFragment({
        fragment: ExternalAccountFragmentDoc,
        fragmentName: 'externalAccount',
        data: account,
      });
    if (!added) return;
    cache.modify<{ externalAccounts: Reference[] }>({
      id: cache.identify({ __typename: 'Business', id: businessId }),
      fields: {
        externalAccounts: (known) =>
          !Array.isArray(known) || known.some(({ __ref }) => __ref === added.__ref)
            ? known
            : [...known, added],
      },
    });
  };

import type { GetTransactionV3Query, TransactionV3Fragment } from '#api';
import { useGetTransactionV3Query } from '#api/banking/transactions';
import { useScreenData } from '#components/screen-data';

export type { TransactionV3Fragment };

type Metadata = NonNullable<TransactionV3Fragment['metadata']>;
/** The metadata of one kind of transaction. */
export type MetadataOf<Kind extends Metadata['__typename']> = Extract<
  Metadata,
  { __typename: Kind }
>;

export type BankAccount = NonNullable<
  NonNullable<GetTransactionV3Query['business']>['bankAccount']
>;

interface Address {
  bankAccountId: string;
  transactionId: string;
}

/** Loads a transaction together with its account. */
export const useTransactionDetailsScreenQuery = ({ bankAccountId, transactionId }: Address) =>
  useScreenData(
    useGetTransactionV3Query({
      fetchPolicy: 'cache-and-network',
      variables: { bankAccountId, transactionGid: transactionId },
    }),
    ({ business }) => {
      const bankAccount = business?.bankAccount;
      const transaction = bankAccount?.transactionV3;
      return transaction && { transaction, bankAccount };
    },
  );

import type { GetWalletV3Query } from '#api';
import {
  TransactionCategory,
  TransactionDirection,
  TransactionLabel,
  TransactionStatus,
} from '#core/schema';
import type { Transaction } from '#screens/transactions';

type Account = NonNullable<GetWalletV3Query['business']>['bankAccounts'][number];
interface Texts {
  translate(key: 'bankTransfer' | 'cashDeposit' | 'checkDeposit'): string;
}

/** Lists an account's pending deposits, newest first, in the form of transactions. */
export function pendingFundsOf(
  account: Pick<Account, 'id' | 'pendingInboundTransfers' | 'pendingCheckDeposits'>,
  i18n: Texts,
): Transaction[] {
  const toTransaction = (
    { id, amount, createdAt }: Pick<Transaction, 'id' | 'amount'> & { createdAt: string },
    category: TransactionCategory,
    title: string,
    counterpartyName: string | null = null,
  ): Transaction => ({
    __typename: 'TransactionV3',
    id,
    gid: id,
    financialAccountId: account.id,
    amount,
    date: createdAt,
    status: TransactionStatus.Pending,
    display: {
      title,
      counterpartyName,
      category,
      transactionLabelType: TransactionLabel.AddedFunds,
      direction: TransactionDirection.Inbound,
      merchantCategoryCode: null,
    },
    metadata: null,
  });

  const transfers = account.pendingInboundTransfers?.nodes.map((transfer) => {
    if (!('externalAccount' in transfer))
      return toTransaction(
        transfer,
        TransactionCategory.CashDeposit,
        i18n.translate('cashDeposit'),
      );
    const bank = transfer.externalAccount?.institutionName || null;
    return toTransaction(
      transfer,
      TransactionCategory.Transfer,
      bank ?? i18n.translate('bankTransfer'),
      bank,
    );
  });
  const checks = account.pendingCheckDeposits?.nodes.map((check) =>
    toTransaction(
      check,
      TransactionCategory.CheckDeposit,
      check.description || i18n.translate('checkDeposit'),
    ),
  );
  return [...(transfers ?? []), ...(checks ?? [])].sort(
    (a, b) => Date.parse(b.date) - Date.parse(a.date),
  );
}

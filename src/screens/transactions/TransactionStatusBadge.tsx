import { useI18n } from '@ledgora/i18n';
import { Badge } from '#components/badge';
import { CheckDepositStatus, TransactionStatus, withFallback } from '#core/schema';
import { transactionStrings } from './strings';
import { getResolvedCheckDepositStatus, type TransactionMetadata } from './transactionModel';

const variantOf = withFallback(
  {
    [TransactionStatus.Pending]: 'neutral',
    [TransactionStatus.Void]: 'neutral',
    [TransactionStatus.Failed]: 'criticalSubtle',
  },
  undefined,
);

const statusOfCheck = withFallback(
  {
    [CheckDepositStatus.RequiresUserAction]: TransactionStatus.Failed,
    [CheckDepositStatus.Failed]: TransactionStatus.Failed,
    [CheckDepositStatus.Processing]: TransactionStatus.Pending,
  },
  undefined,
);

/** The badge of a transaction that hasn't simply been completed. */
export function useTransactionStatusBadge(
  ownStatus: TransactionStatus,
  metadata: TransactionMetadata,
) {
  const [i18n] = useI18n(transactionStrings);
  const status = statusOfCheck(getResolvedCheckDepositStatus(metadata)) ?? ownStatus;
  const variant = variantOf(status);
  return variant && { variant, text: i18n.translate(`status.${status}` as 'status.PENDING') };
}

export function TransactionStatusBadge({
  status,
  metadata,
}: {
  status: TransactionStatus;
  metadata: TransactionMetadata;
}) {
  const badge = useTransactionStatusBadge(status, metadata);
  return badge ? <Badge {...badge} /> : null;
}

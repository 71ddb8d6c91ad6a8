import { useI18n } from '@ledgora/i18n';
import { Badge, type BadgeVariant } from '#components/badge';
import { CheckDepositStatus, TransactionStatus } from '#core/schema';
import { transactionStrings } from './strings';
import { getResolvedCheckDepositStatus, type TransactionMetadata } from './transactionModel';

const variants: Partial<Record<TransactionStatus, BadgeVariant>> = {
  [TransactionStatus.Pending]: 'neutral',
  [TransactionStatus.Void]: 'neutral',
  [TransactionStatus.Failed]: 'criticalSubtle',
};

const ofCheck: Partial<Record<CheckDepositStatus, TransactionStatus>> = {
  [CheckDepositStatus.RequiresUserAction]: TransactionStatus.Failed,
  [CheckDepositStatus.Failed]: TransactionStatus.Failed,
  [CheckDepositStatus.Processing]: TransactionStatus.Pending,
};

/** The badge of a transaction that isn't simply done. */
export function useTransactionStatusBadge(
  ownStatus: TransactionStatus,
  metadata: TransactionMetadata,
) {
  const [i18n] = useI18n(transactionStrings);
  const checkStatus = getResolvedCheckDepositStatus(metadata);
  const status = (checkStatus && ofCheck[checkStatus]) ?? ownStatus;
  const variant = variants[status];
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

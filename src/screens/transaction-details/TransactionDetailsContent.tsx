import { Box } from '@ledgora/design-kit';
import { AmountDisplay } from '#components/amount-display';
import { Button } from '#components/button';
import { TransactionStatusBadge } from '#screens/transactions';
import { CheckDepositDetailsSection } from './CheckDepositDetailsSection';
import { DisputeTimeline } from './DisputeTimeline';
import { LinkedTransactionsSection } from './LinkedTransactionsSection';
import { ReversalStatusSection } from './ReversalStatusSection';
import { RouteSection } from './RouteSection';
import { TransactionDetailsBannerSection } from './TransactionDetailsBannerSection';
import { TransactionDetailsListSection } from './TransactionDetailsListSection';
import { AmountFrame, TransactionDetailsScroll } from './TransactionDetailsScroll';
import { useLinkedTransactions } from './useLinkedTransactions';
import { useReplacementCardLink } from './useReplacementCardLink';
import { useSecondaryAction } from './useSecondaryAction';
import { useTransactionAccounts } from './useTransactionAccounts';
import type { BankAccount, TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

interface TransactionDetailsContentProps {
  transaction: TransactionV3Fragment;
  bankAccount: BankAccount;
}

/** The sections of the details. Each renders nothing for transactions that it doesn't apply to. */
export function TransactionDetailsContent({
  transaction,
  bankAccount,
}: TransactionDetailsContentProps) {
  const { amount, status, metadata } = transaction;
  const accounts = useTransactionAccounts(transaction, bankAccount);
  const linkedTransactions = useLinkedTransactions(transaction);
  const secondaryAction = useSecondaryAction(transaction);
  const viewReplacementCard = useReplacementCardLink(transaction);
  const cardMetadata = metadata?.__typename === 'CardTransactionMetadata' ? metadata : undefined;

  return (
    <TransactionDetailsScroll>
      <AmountFrame>
        <Box padding="050">
          <AmountDisplay money={amount} />
        </Box>
        <Box>
          <TransactionStatusBadge status={status} metadata={metadata} />
        </Box>
      </AmountFrame>
      <CheckDepositDetailsSection transaction={transaction} />
      <RouteSection {...accounts} status={status} />
      <TransactionDetailsListSection transaction={transaction} />
      {cardMetadata?.dispute && (
        <DisputeTimeline
          dispute={cardMetadata.dispute}
          cancelledCardLast4={cardMetadata.card?.last4}
          onViewVirtualReplacementCard={viewReplacementCard}
        />
      )}
      <ReversalStatusSection transaction={transaction} />
      <TransactionDetailsBannerSection transaction={transaction} />
      <LinkedTransactionsSection actions={linkedTransactions} />
      {secondaryAction && (
        <Button
          emphasis="medium"
          trackingName={secondaryAction.trackingName}
          onPress={secondaryAction.onPress}
        >
          {secondaryAction.label}
        </Button>
      )}
    </TransactionDetailsScroll>
  );
}

import { useI18n } from '@ledgora/i18n';
import { Banner } from '#components/banner';
import {
  CardDisputeStatus,
  TransactionCategory,
  TransactionRelation,
  TransactionStatus,
} from '#core/schema';
import { formatMediumDate } from '#screens/transactions';
import { disputeCreditBannerStrings, pendingBannerStrings } from './strings';
import type { MetadataOf, TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

/** Explains an amount that is still pending, or that was credited after a dispute. */
export function TransactionDetailsBannerSection({
  transaction,
}: {
  transaction: TransactionV3Fragment;
}) {
  const { metadata, status, display, date } = transaction;
  if (metadata?.__typename === 'DebitReversalMetadata')
    return <DisputeCreditBanner creditedOn={date} reversal={metadata} />;
  const isPending =
    status === TransactionStatus.Pending && display.category === TransactionCategory.CardPurchase;
  return isPending && <PendingBanner />;
}

interface DisputeCreditBannerProps {
  creditedOn: string;
  reversal: MetadataOf<'DebitReversalMetadata'>;
}

function DisputeCreditBanner({ creditedOn, reversal }: DisputeCreditBannerProps) {
  const [i18n] = useI18n(disputeCreditBannerStrings);
  const reportedOn = findReportDate(reversal);
  if (!reportedOn) return null;
  return (
    <Banner variant="transparent">
      {i18n.translate('disputeCredit', {
        creditedDate: formatMediumDate(i18n, creditedOn),
        reportedDate: formatMediumDate(i18n, reportedOn),
      })}
    </Banner>
  );
}

/** When the customer reported the purchase as not theirs. */
function findReportDate({ linkedTransactions }: MetadataOf<'DebitReversalMetadata'>) {
  const purchase = linkedTransactions?.find(
    ({ relation }) => relation === TransactionRelation.DisputedTransaction,
  )?.transaction?.metadata;
  if (purchase?.__typename !== 'CardTransactionMetadata') return undefined;
  return purchase.dispute?.statusTransitions.find(
    ({ toStatus }) => toStatus === CardDisputeStatus.Unsubmitted,
  )?.createdAt;
}

function PendingBanner() {
  const [i18n] = useI18n(pendingBannerStrings);
  return <Banner variant="transparent">{i18n.translate('pendingTransaction')}</Banner>;
}

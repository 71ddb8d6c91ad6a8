import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Banner } from '#components/banner';
import { CheckDepositImagePreview } from '#components/check-deposits';
import {
  getCheckDepositTransactionDetails,
  getFailureReasonCopy,
  getRequiresActionCopy,
} from './checkDepositDetails';
import { checkDepositDetailsSectionStrings } from './strings';
import type { TransactionV3Fragment } from './useTransactionDetailsScreenQuery';

function photoOf(image: { originalUrl: string | null; smallUrl: string | null } | null) {
  const originalUrl = image?.smallUrl ?? image?.originalUrl;
  return originalUrl ? { originalUrl } : undefined;
}

/** Why a deposited check hasn't been credited, with its photos if the user has to take new ones. */
export function CheckDepositDetailsSection({
  transaction,
}: {
  transaction: TransactionV3Fragment;
}) {
  const [i18n] = useI18n(checkDepositDetailsSectionStrings);
  const details = getCheckDepositTransactionDetails(transaction.metadata);
  if (!details || details.variant === 'standard') return null;

  const isActionRequired = details.variant === 'actionRequired';
  const { failureReason } = details.checkDeposit;
  const frontImage = photoOf(details.checkDeposit.frontImage);
  const backImage = photoOf(details.checkDeposit.backImage);
  const copy = isActionRequired
    ? getRequiresActionCopy(details.errorCode)
    : getFailureReasonCopy(failureReason);
  return (
    <Box gap="400">
      {isActionRequired && frontImage && backImage && (
        <CheckDepositImagePreview frontImage={frontImage} backImage={backImage} />
      )}
      <Banner variant="critical">{i18n.translate(copy)}</Banner>
    </Box>
  );
}

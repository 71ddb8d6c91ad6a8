import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import {
  TransferDirectionIcon,
  type TransferDirectionIconProps,
} from '#components/transfer-direction-icon';
import { TransactionStatus, withFallback } from '#core/schema';
import { AccountCard, type AccountCardProps } from './AccountCard';
import { routeSectionStrings } from './strings';

const directionLookOf = withFallback<TransferDirectionIconProps, TransferDirectionIconProps>(
  {
    [TransactionStatus.Void]: { variant: 'failed', color: 'icon-secondary' },
    [TransactionStatus.Failed]: { variant: 'failed' },
  },
  { variant: 'idle' },
);

interface RouteSectionProps {
  sourceAccount: AccountCardProps;
  destinationAccount: AccountCardProps;
  showSourceAccount: boolean;
  showDestinationAccount: boolean;
  status: TransactionStatus;
}

/** The source account above the destination account. */
export function RouteSection({
  sourceAccount,
  destinationAccount,
  showSourceAccount,
  showDestinationAccount,
  status,
}: RouteSectionProps) {
  const [i18n] = useI18n(routeSectionStrings);
  return (
    <Box gap="100">
      {showSourceAccount && (
        <AccountCard {...sourceAccount} accessibilityLabelPrefix={i18n.translate('from')} />
      )}
      {showSourceAccount && showDestinationAccount && (
        <TransferDirectionIcon {...directionLookOf(status)} />
      )}
      {showDestinationAccount && (
        <AccountCard {...destinationAccount} accessibilityLabelPrefix={i18n.translate('to')} />
      )}
    </Box>
  );
}

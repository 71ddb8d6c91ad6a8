import { Box, Text } from '@ledgora/design-kit';
import { useCurrency, useI18n } from '@ledgora/i18n';
import type { GetTransferLimitsQuery } from '#api';
import { useGetTransferLimitsQuery } from '#api/banking/settings';
import { Card } from '#components/card';
import { ProgressCircle } from '#components/progress-circle';
import { PageScreen } from '#components/screen';
import { DataScroll, useScreenData } from '#components/screen-data';
import { Period, TransferType } from '#core/schema';
import { SettingSkeleton } from './SettingSkeleton';
import { transferLimitsStrings } from './strings';

type Business = NonNullable<GetTransferLimitsQuery['business']>;
type TransferLimit = NonNullable<Business['transferLimits']>[number];

const isDailyLimit = ({ period, transferType }: TransferLimit) =>
  period === Period.Day && transferType === TransferType.Outgoing;

/** Shows how much money the business can still send today. */
export function TransferLimitsScreen() {
  const [i18n] = useI18n(transferLimitsStrings);
  // A cached amount is out of date after a transfer.
  const query = useGetTransferLimitsQuery({ fetchPolicy: 'cache-and-network' });
  const limits = useScreenData(query, (answer) => answer.business?.transferLimits);
  return (
    <PageScreen
      title={i18n.translate('TransferLimits.title')}
      trackingName="TransferLimitsBackButton"
      backLabel="Back"
    >
      <DataScroll
        state={limits}
        placeholder={
          <Box padding="400">
            <SettingSkeleton lineWidth={160} />
          </Box>
        }
      >
        {(limits) => <DailyLimit limit={limits.find(isDailyLimit)} />}
      </DataScroll>
    </PageScreen>
  );
}

function DailyLimit({ limit }: { limit?: TransferLimit }) {
  const [i18n] = useI18n(transferLimitsStrings);
  const { formatCurrency } = useCurrency();
  if (!limit?.amount || !limit.remainingAmount) return null;

  const { amount, currencyCode } = limit.amount;
  const format = (value: string) =>
    formatCurrency({ value, currency: currencyCode, form: 'short', precision: 2 });
  const used = Number(amount) - Number(limit.remainingAmount.amount);
  const progress = Number(amount) > 0 ? used / Number(amount) : 0;

  return (
    <Box padding="400">
      <Card variant="fill" padding="400">
        {/* Large text pushes the amounts below the label. */}
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="300">
          <Text variant="body+">{i18n.translate('TransferLimits.dailyLimit')}</Text>
          <Box flexDirection="row" alignItems="center" gap="300" style={{ marginLeft: 'auto' }}>
            <Box alignItems="flex-end">
              <Text variant="bodySmall+">{format(String(used))}</Text>
              <Text variant="bodySmall" color="text-secondary">
                {i18n.translate('TransferLimits.ofLimit', { limit: format(amount) })}
              </Text>
            </Box>
            {progress > 0 && <ProgressCircle progress={progress} />}
          </Box>
        </Box>
      </Card>
    </Box>
  );
}

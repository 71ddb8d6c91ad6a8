import { Box, useNormalizeNumber } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { apyPercentageFormat } from '#components/accounts';
import { CompactList } from '#components/compact-list';
import { formatDay, formatShortDate } from '#components/dates';
import { earningsRateRewardListStrings } from './strings';
import type { MetadataOf } from './useTransactionDetailsScreenQuery';

type Rates = NonNullable<MetadataOf<'APYRewardMetadataV2'>['apyRates']>;

/** The interest rates that the bank paid on an account, each with its period. */
export function EarningsRateRewardList({ apyRates }: { apyRates: Rates }) {
  const [i18n] = useI18n(earningsRateRewardListStrings);
  const { formatPercentage } = useNormalizeNumber();
  return (
    <Box>
      {apyRates.map(({ apyRate, validFrom, validUntil }, index) => {
        const from = formatShortDate(i18n, validFrom);
        const until = formatDay(i18n, validUntil, {
          month: 'short',
          day: 'numeric',
          year: 'numeric',
          timeZone: 'UTC',
        });
        return (
          <CompactList
            key={`${validFrom}-${validUntil}`}
            dense
            title={index === 0 ? i18n.translate('rates') : undefined}
            rows={[
              {
                label: i18n.translate('earningsRate'),
                value: formatPercentage(Number(apyRate), apyPercentageFormat),
              },
              { label: i18n.translate('period'), value: `${from} - ${until}` },
            ]}
          />
        );
      })}
    </Box>
  );
}

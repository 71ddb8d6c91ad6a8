import { Box, useNormalizeNumber } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { apyPercentageFormat } from '#components/accounts';
import { CompactList } from '#components/compact-list';
import { earningsRateRewardListStrings } from './strings';
import type { MetadataOf } from './useTransactionDetailsScreenQuery';

type Rates = NonNullable<MetadataOf<'APYRewardMetadataV2'>['apyRates']>;
const dayFormat = { month: 'short', day: 'numeric', timeZone: 'UTC' } as const;

/** The interest rates that the bank paid on an account, each with its period. */
export function EarningsRateRewardList({ apyRates }: { apyRates: Rates }) {
  const [i18n] = useI18n(earningsRateRewardListStrings);
  const { formatPercentage } = useNormalizeNumber();
  /** A value that isn't a date is shown unchanged. */
  const format = (moment: string, options: Intl.DateTimeFormatOptions) =>
    Number.isNaN(Date.parse(moment)) ? moment : i18n.formatDate(new Date(moment), options);
  return (
    <Box>
      {apyRates.map(({ apyRate, validFrom, validUntil }, index) => {
        const from = format(validFrom, dayFormat);
        const until = format(validUntil, { ...dayFormat, year: 'numeric' });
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

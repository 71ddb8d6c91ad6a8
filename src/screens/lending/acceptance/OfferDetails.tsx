import {
  Box,
  type GlyphName,
  Text,
  useNormalizeNumber,
  useTextScaleSettings,
} from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Card } from '#components/card';
import { Icon } from '#components/icons';
import { monthlyRateDigits } from '../line/rates';
import { formatRepaymentRateRangeValues, parseDecimal } from './offerModel';
import { offerDetailsStrings } from './strings';

interface OfferTermsSummaryProps {
  minRemittanceRate: string;
  maxRemittanceRate: string;
  monthlyAprRate: string;
}

export function OfferTermsSummary({
  minRemittanceRate,
  maxRemittanceRate,
  monthlyAprRate,
}: OfferTermsSummaryProps) {
  const [i18n] = useI18n(offerDetailsStrings);
  const numbers = useNormalizeNumber();
  const { isAccessibleFontScale } = useTextScaleSettings();
  const minRate = parseDecimal(minRemittanceRate);
  const maxRate = parseDecimal(maxRemittanceRate);
  const monthlyRate = parseDecimal(monthlyAprRate);
  if (minRate === undefined || maxRate === undefined || !monthlyRate) return null;
  const rate = numbers.formatPercentage(monthlyRate, monthlyRateDigits);
  return (
    <Box
      flexDirection={isAccessibleFontScale ? 'column' : 'row'}
      gap={isAccessibleFontScale ? '400' : undefined}
      borderRadius="rounded-md"
      backgroundColor="surface-sunken"
      paddingVertical="400"
    >
      <Term
        isColumn={!isAccessibleFontScale}
        label={i18n.translate('OfferTermsSummary.repayWith')}
        value={i18n.translate(
          'OfferTermsSummary.repaymentRateRange',
          formatRepaymentRateRangeValues({ minRate, maxRate, ...numbers }),
        )}
      />
      {!isAccessibleFontScale && <Box width={1} backgroundColor="border-secondary" />}
      <Term
        isColumn={!isAccessibleFontScale}
        label={i18n.translate('OfferTermsSummary.borrowingCost')}
        value={i18n.translate('OfferTermsSummary.monthlyBorrowingCost', { rate })}
      />
    </Box>
  );
}

interface TermProps {
  label: string;
  value: string;
  isColumn: boolean;
}

const Term = ({ label, value, isColumn }: TermProps) => (
  <Box flex={isColumn ? 1 : undefined} gap="050" paddingHorizontal="400">
    <Text variant="bodySmall" color="text-secondary">
      {label}
    </Text>
    <Text variant="body+">{value}</Text>
  </Box>
);

const features = [
  ['replay-outline', 'featureContinuousAccess'],
  ['collections', 'featureRepayDaily'],
  ['arrow-up-right', 'featureUnlockMore'],
] as const satisfies readonly (readonly [GlyphName, string])[];

export function KeyFeaturesCard() {
  const [i18n] = useI18n(offerDetailsStrings);
  return (
    <Box gap="300">
      <Text variant="titleMedium+" accessibilityRole="header">
        {i18n.translate('KeyFeaturesCard.title')}
      </Text>
      <Card variant="flat" borderRadius="rounded-md" padding="400">
        <Box gap="400">
          {features.map(([icon, key]) => (
            <Box key={key} flexDirection="row" alignItems="center" gap="300">
              <Icon type={icon} size="medium" color="text" />
              <Text variant="body" flex={1}>
                {i18n.translate(`KeyFeaturesCard.${key}`)}
              </Text>
            </Box>
          ))}
        </Box>
      </Card>
    </Box>
  );
}

interface OfferDisclosuresProps {
  countryCode: string;
  loanPartner: string;
}

export function OfferDisclosures({ countryCode, loanPartner }: OfferDisclosuresProps) {
  const [i18n] = useI18n(offerDetailsStrings);
  return (
    <Box gap="300">
      <Text variant="bodySmall" color="text-secondary">
        {i18n.translate('OfferDisclosures.webBank', { countryCode, loanPartner })}
      </Text>
      <Text variant="bodySmall" color="text-secondary">
        {i18n.translate('OfferDisclosures.approval')}
      </Text>
    </Box>
  );
}

import { Box, Text, useNormalizeNumber } from '@ledgora/design-kit';
import type { I18n } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';
import { MoneyText } from './DrawPieces';
import type { LineOfCreditAccount } from './lineOfCreditAccount';
import { formatFundaraMonthlyRate } from './rates';

interface FundaraHeaderProps {
  account: LineOfCreditAccount;
  i18n: I18n;
  onRatePress(): void;
  onRepaymentPress(): void;
}

/** What is owed, what new draws cost, and how the line is repaid. */
export function FundaraHeader({
  account,
  i18n,
  onRatePress,
  onRepaymentPress,
}: FundaraHeaderProps) {
  const { formatPercentage } = useNormalizeNumber();
  const { outstandingBalance, pendingBalance, rates, remittanceRate } = account;
  const rate = formatFundaraMonthlyRate(rates.current.rate, i18n, formatPercentage);
  const remittance = Number.parseFloat(remittanceRate.current);
  return (
    <Box gap="400">
      <MoneyText money={outstandingBalance} variant="numberXLarge" />
      <Box>
        {rate && (
          <SummaryRow
            label={i18n.translate('LineOfCreditScreen.rateForNewDraws')}
            value={rate}
            trackingName="LineOfCreditViewRatesButton"
            onPress={onRatePress}
          />
        )}
        {Number.isFinite(remittance) && (
          <SummaryRow
            label={i18n.translate('LineOfCreditScreen.repayment')}
            value={i18n.translate('LineOfCreditScreen.remittanceOfSales', {
              rate: formatPercentage(remittance, { maximumFractionDigits: 1 }),
            })}
            trackingName="LineOfCreditRepaymentRateButton"
            onPress={onRepaymentPress}
          />
        )}
        {/* Neither zero nor unknown. */}
        {!!Number.parseFloat(pendingBalance.amount) && (
          <SummaryRow
            label={i18n.translate('LineOfCreditScreen.netPending')}
            value={<MoneyText money={pendingBalance} variant="body+" textAlign="right" />}
          />
        )}
      </Box>
    </Box>
  );
}

interface SummaryRowProps {
  label: string;
  value: ReactNode;
  trackingName?: string;
  onPress?: () => void;
}

function SummaryRow({ label, value, trackingName, onPress }: SummaryRowProps) {
  const row = (
    <Box flexDirection="row" alignItems="center" gap="200" paddingVertical="200">
      <Box
        flex={1}
        flexDirection="row"
        flexWrap="wrap"
        justifyContent="space-between"
        columnGap="200"
      >
        <Text variant="body+" color="text">
          {label}
        </Text>
        {typeof value === 'string' ? (
          <Text variant="body+" color="text" textAlign="right">
            {value}
          </Text>
        ) : (
          value
        )}
      </Box>
      {onPress && <Icon type="chevron-right" size="medium" color="icon-secondary" />}
    </Box>
  );
  if (!onPress) return row;
  return (
    <SinglePressable
      accessibilityRole="button"
      accessibilityLabel={label}
      trackingName={trackingName}
      onPress={onPress}
    >
      {row}
    </SinglePressable>
  );
}

import { Box, Text, useNormalizeNumber } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import type { I18n } from '@ledgora/i18n';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import type { ReactNode } from 'react';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';
import { MoneyText, useFormatMoney } from './DrawPieces';
import type { LineOfCreditAccount, Money } from './lineOfCreditAccount';
import { formatFundaraMonthlyRate } from './rates';

interface FundaraHeaderProps {
  account: LineOfCreditAccount;
  i18n: I18n;
  onRatePress(): void;
  onRepaymentPress(): void;
}

/** Shows the balance, the rate of new draws, and how the line of credit is repaid. */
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
      <LargeAmount money={outstandingBalance} />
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
        {/* Hidden if the amount is zero or unknown. */}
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

/** A digit's width relative to the font size; separators are narrower. */
const DIGIT_WIDTH = 0.58;

/** Reduces the font size until the amount fits on one line. */
function LargeAmount({ money }: { money: Money }) {
  const { spacing, textVariants } = useValtrioTheme();
  const room = useDeviceValue(windowSize).width - 2 * spacing['400'];
  const text = useFormatMoney()(money);
  const fontSize = Math.min(
    textVariants.numberXLarge.fontSize,
    Math.floor(room / (text.length * DIGIT_WIDTH)),
  );
  return (
    <Text variant="numberXLarge" fontSize={fontSize} allowFontScaling={false} numberOfLines={1}>
      {text}
    </Text>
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
      accessibilityLabel={typeof value === 'string' ? `${label}, ${value}` : label}
      trackingName={trackingName}
      onPress={onPress}
    >
      {row}
    </SinglePressable>
  );
}

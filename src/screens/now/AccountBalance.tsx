import { Box, Text, useNormalizeNumber } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { apyPercentageFormat } from '#components/accounts';
import { AmountDisplay } from '#components/amount-display';
import { Button } from '#components/button';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';
import type { IdvRestrictionState } from '#core/business';
import type { CurrencyCode } from '#core/schema';
import { nowStrings } from './strings';

interface Balance {
  available?: { amount: string; currencyCode: CurrencyCode } | null;
}
interface EarningsRate {
  /** A fraction: 0.0125 is 1.25 per cent. */
  apyRate: string;
}

export interface AccountBalanceProps {
  aggregateBankAccountsBalance?: Balance | null;
  currentEarningsRate?: EarningsRate | null;
  isAchPullEnabled: boolean;
  /** Whether the bank still has to verify who runs the business. */
  idvRestrictionState: IdvRestrictionState;
}

export const isBalanceEmpty = (balance: Balance | null | undefined) =>
  !balance?.available?.amount || Number(balance.available.amount) === 0;

/**
 * The total balance of the business. Below it the user can add money, or sees the rate that the
 * balance earns.
 */
export function AccountBalance({
  aggregateBankAccountsBalance,
  currentEarningsRate,
  isAchPullEnabled,
  idvRestrictionState,
}: AccountBalanceProps) {
  const [i18n] = useI18n(nowStrings);
  const mayAddFunds =
    isBalanceEmpty(aggregateBankAccountsBalance) && isAchPullEnabled && !idvRestrictionState;
  const Pill = mayAddFunds ? AddFundsPill : EarningsRatePill;
  return (
    <Box alignItems="center" gap="200" paddingVertical="1400">
      <AmountDisplay
        money={aggregateBankAccountsBalance?.available}
        getAccessibilityLabel={(amount) =>
          i18n.translate('AccountBalance.balanceAccessibilityLabel', { amount })
        }
      />
      <Pill currentEarningsRate={currentEarningsRate} />
    </Box>
  );
}

interface PillProps {
  currentEarningsRate?: EarningsRate | null;
}

function AddFundsPill({ currentEarningsRate }: PillProps) {
  const [i18n] = useI18n(nowStrings);
  const { formatPercentage } = useNormalizeNumber();
  const navigation = useNavigation();
  const rate = Number(currentEarningsRate?.apyRate ?? 0);
  return (
    <Button
      emphasis="high"
      fullWidth={false}
      trackingName="AccountBalanceAddFundsButton"
      onPress={() => navigation.navigate('MoveMoneySheet', { initialAction: 'add' })}
    >
      {rate > 0
        ? i18n.translate('AddFundsPill.addFundsWithEarnings', {
            percent: formatPercentage(rate, apyPercentageFormat),
          })
        : i18n.translate('AddFundsPill.addFunds')}
    </Button>
  );
}

function EarningsRatePill({ currentEarningsRate }: PillProps) {
  const [i18n] = useI18n(nowStrings);
  const { effectStyles } = useValtrioTheme();
  const { formatPercentage } = useNormalizeNumber();
  const navigation = useNavigation();
  const rate = Number(currentEarningsRate?.apyRate ?? 0);
  if (rate === 0) return null;
  return (
    <SinglePressable
      trackingName="AccountBalanceEarningsRatePill"
      hitSlop={8}
      onPress={() => navigation.navigate('EarningsRate')}
    >
      {({ pressed }) => (
        <Box
          flexDirection="row"
          alignItems="center"
          gap="100"
          paddingHorizontal="300"
          paddingVertical="150"
          borderRadius="full"
          backgroundColor={pressed ? 'surface-sunken-strong' : 'bg-surface-secondary'}
          style={pressed && effectStyles['borders-strong']}
        >
          <Text variant="body+" color="text-secondary">
            {i18n.translate('EarningsRatePill.earningsRateLabel', {
              percent: formatPercentage(rate, apyPercentageFormat),
            })}
          </Text>
          <Icon type="chevron-right" size="small" color="text-secondary" />
        </Box>
      )}
    </SinglePressable>
  );
}

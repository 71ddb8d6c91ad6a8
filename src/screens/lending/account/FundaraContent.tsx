import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Button } from '#components/button';
import { Card } from '#components/card';
import { Icon } from '#components/icons';
import { SinglePressable } from '#components/tracked-pressable';
import { useFundaraLineWithdrawFlow } from '../draw-request/useFundaraLineWithdrawFlow';
import type { FundaraWalletAccount } from '../fundaraWalletAccount';
import { MoneyText, useFormatMoney } from '../line/DrawPieces';
import type { Money } from '../line/lineOfCreditAccount';
import { fundaraContentStrings } from './strings';
import { sumOutstandingBalances } from './sumOutstandingBalances';

interface FundaraContentProps {
  account: FundaraWalletAccount;
  onLineBalancePress(account: FundaraWalletAccount): void;
  onDrawPress(): void;
}

/** Shows what the business owes on the line of credit, and how much it can still draw. */
export const FundaraContent = ({
  account,
  onLineBalancePress,
  onDrawPress,
}: FundaraContentProps) => (
  <Box gap="400">
    <FundaraBalanceCard account={account} onPress={() => onLineBalancePress(account)} />
    <FundaraAvailableCard available={account.availableBalance} onDrawPress={onDrawPress} />
  </Box>
);

function FundaraBalanceCard({
  account: { outstandingBalance, tranches },
  onPress,
}: {
  account: FundaraWalletAccount;
  onPress(): void;
}) {
  const [i18n] = useI18n(fundaraContentStrings);
  const formatMoney = useFormatMoney();
  const [first, ...others] = tranches.nodes;
  const total = sumOutstandingBalances(others);
  const rows = [
    { label: i18n.translate('fundara.lineBalance'), money: outstandingBalance, emphasized: true },
    ...(first ? [{ label: first.name, money: first.outstandingBalance }] : []),
    ...(total ? [{ label: `+${others.length} more`, money: total }] : []),
  ];
  return (
    <SinglePressable
      accessibilityLabel={rows
        .map(({ label, money }) => `${label}, ${formatMoney(money)}`)
        .join(', ')}
      trackingName="WalletFundaraLineBalanceButton"
      onPress={onPress}
    >
      <Card variant="fill" borderRadius="rounded-md" padding="400">
        <Box flexDirection="row" gap="300">
          <Icon type="flower" />
          <Box flex={1} gap="200">
            {rows.map((row) => (
              <FundaraBalanceRow key={row.label} {...row} />
            ))}
          </Box>
        </Box>
      </Card>
    </SinglePressable>
  );
}

interface FundaraBalanceRowProps {
  label: string;
  money: Money;
  emphasized?: boolean;
}

function FundaraBalanceRow({ label, money, emphasized = false }: FundaraBalanceRowProps) {
  const look = {
    variant: emphasized ? 'body+' : 'body',
    color: emphasized ? 'text' : 'text-secondary',
  } as const;
  return (
    <Box flexDirection="row" flexWrap="wrap" justifyContent="space-between" columnGap="200">
      <Text {...look} flexShrink={1}>
        {label}
      </Text>
      <MoneyText {...look} money={money} textAlign="right" />
    </Box>
  );
}

function FundaraAvailableCard({
  available,
  onDrawPress,
}: {
  available: Money;
  onDrawPress(): void;
}) {
  const [i18n] = useI18n(fundaraContentStrings);
  const { isAccessibleFontScale } = useTextScaleSettings();
  const { showDrawEntry, canStartDraw } = useFundaraLineWithdrawFlow();
  return (
    <Card variant="fill" borderRadius="rounded-md" padding="400">
      <Box
        flexDirection={isAccessibleFontScale ? 'column' : 'row'}
        alignItems={isAccessibleFontScale ? 'flex-start' : 'center'}
        gap="300"
      >
        <Box flexGrow={1}>
          <Box flexDirection="row" alignItems="center" gap="100">
            <Text variant="bodySmall" color="text-secondary">
              {i18n.translate('fundara.available')}
            </Text>
            <Icon type="question-circle" size="small" color="icon-secondary" />
          </Box>
          <MoneyText money={available} variant="numberMedium" />
        </Box>
        <Button
          emphasis="high"
          fullWidth={false}
          trackingName="WalletFundaraPanelDrawButton"
          disabled={!showDrawEntry || !canStartDraw}
          onPress={onDrawPress}
        >
          {i18n.translate('fundara.draw')}
        </Button>
      </Box>
    </Card>
  );
}

import { Box, Text, useCurrency } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Card } from '#components/card';
import { ProgressCircle } from '#components/progress-circle';
import { SheetScreen, SheetScroll } from '#components/screen';
import type { RouteParams, ScreenProps } from '#core/navigation';
import { spendLimitsStrings } from './strings';

/** Shows how much cash the user has withdrawn with a card today, and the daily limit. */
export function SpendLimitsSheetScreen({ route }: ScreenProps<'SpendLimitsSheet'>) {
  const [i18n] = useI18n(spendLimitsStrings);
  return (
    <SheetScreen
      title={i18n.translate('title')}
      closeAccessibilityLabel={i18n.translate('close')}
      trackingName="SpendLimitsSheetDismiss"
    >
      <SpendLimitsSheetContent {...route.params} />
    </SheetScreen>
  );
}

const amountOf = ({ amount }: { amount: string }) => Number(amount) || 0;

function SpendLimitsSheetContent({
  dailyAtmWithdrawalLimit: limit,
  remainingDailyAtmWithdrawal: remaining,
}: RouteParams['SpendLimitsSheet']) {
  const [i18n] = useI18n(spendLimitsStrings);
  const { formatCurrency } = useCurrency();
  const inWords = (value: string) =>
    formatCurrency({ value, currency: limit.currencyCode, form: 'short', precision: 2 });
  const used = amountOf(limit) - amountOf(remaining);
  const progress = amountOf(limit) > 0 ? used / amountOf(limit) : 0;

  return (
    <SheetScroll>
      <Card variant="fill" borderRadius="rounded-md" padding="400">
        {/* With large text the amounts take a line of their own, together with their ring. */}
        <Box flexDirection="row" flexWrap="wrap" alignItems="center" gap="300">
          <Text variant="body+">{i18n.translate('atmWithdrawal')}</Text>
          <Box flexDirection="row" alignItems="center" gap="300" style={{ marginLeft: 'auto' }}>
            <Text variant="bodySmall+" flexShrink={1}>
              {inWords(String(used))}
              <Text
                variant="bodySmall"
                color="text-secondary"
              >{` / ${inWords(limit.amount)}`}</Text>
            </Text>
            {progress > 0 && <ProgressCircle progress={progress} />}
          </Box>
        </Box>
      </Card>
      <Text variant="bodySmall" color="text-secondary" textAlign="center">
        {i18n.translate('description')}
      </Text>
    </SheetScroll>
  );
}

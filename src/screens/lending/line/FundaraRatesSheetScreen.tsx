import { Text, useNormalizeNumber } from '@ledgora/design-kit';
import { type I18n, useI18n } from '@ledgora/i18n';
import { CompactList } from '#components/compact-list';
import { parseLocalDate } from '#components/dates';
import { SheetScreen, SheetScroll } from '#components/screen';
import type { ScreenProps } from '#core/navigation';
import type { FundaraRates } from './lineOfCreditAccount';
import { formatFundaraRatePercentage, getCalendarDayDifference } from './rates';
import { lineOfCreditStrings } from './strings';

/** Shows the current and the previous rate for draws, and the date of the next review. */
export function FundaraRatesSheetScreen({ route }: ScreenProps<'FundaraRatesSheet'>) {
  const [i18n] = useI18n(lineOfCreditStrings);
  return (
    <SheetScreen
      title={i18n.translate('FundaraRatesSheet.title')}
      closeAccessibilityLabel={i18n.translate('FundaraRatesSheet.close')}
      trackingName="FundaraRatesSheetDismiss"
    >
      <FundaraRatesSheetContent rates={route.params.rates} i18n={i18n} />
    </SheetScreen>
  );
}

function FundaraRatesSheetContent({ rates, i18n }: { rates: FundaraRates; i18n: I18n }) {
  const { formatPercentage } = useNormalizeNumber();
  const percentage = (rate: string) => formatFundaraRatePercentage(rate, i18n, formatPercentage);
  return (
    <SheetScroll>
      <CompactList
        dense
        rows={[
          {
            label: i18n.translate('FundaraRatesSheet.currentRate'),
            value: percentage(rates.current.rate),
          },
          {
            label: i18n.translate('FundaraRatesSheet.lastMonth'),
            value: rates.previous
              ? percentage(rates.previous.rate)
              : i18n.translate('FundaraRatesSheet.previousRateUnavailable'),
          },
          {
            label: i18n.translate('FundaraRatesSheet.nextUpdate'),
            value: formatNextUpdate(rates.nextReviewDate, i18n),
          },
        ]}
      />
      <Text variant="bodySmall" color="text-secondary" textAlign="center">
        {i18n.translate('FundaraRatesSheet.info')}
      </Text>
    </SheetScroll>
  );
}

function formatNextUpdate(nextReviewDate: string, i18n: I18n): string {
  const days = Math.max(0, getCalendarDayDifference(new Date(), parseLocalDate(nextReviewDate)));
  if (Number.isNaN(days)) return i18n.translate('FundaraRatesSheet.previousRateUnavailable');
  if (days === 0) return i18n.translate('FundaraRatesSheet.nextUpdateToday');
  if (days === 1) return i18n.translate('FundaraRatesSheet.nextUpdateTomorrow');
  return i18n.translate('FundaraRatesSheet.nextUpdateInDays', { days });
}

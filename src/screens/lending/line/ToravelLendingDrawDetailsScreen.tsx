import { Box, Text, useNormalizeNumber } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { Badge } from '#components/badge';
import { Button } from '#components/button';
import { CompactList, type CompactListRow } from '#components/compact-list';
import { parseLocalDate } from '#components/dates';
import { IconButton } from '#components/icons';
import { ProgressCircle } from '#components/progress-circle';
import { LARGEST_TITLE_SCALE, SheetScreen, SheetScroll, useScreenName } from '#components/screen';
import { type ScreenProps, useResultNavigation } from '#core/navigation';
import { formatDrawDate, MoneyText, useFormatMoney } from './DrawPieces';
import {
  DRAW_DETAILS_DISPLAY_STATE_CONFIG,
  getDescriptionKey,
  getHeroAmount,
  getRepaymentProgress,
} from './drawDetails';
import type { CashTrancheDetails } from './draws';
import { monthlyRateDigits } from './rates';
import { drawDetailsStrings } from './strings';

/** Shows the details of one draw. */
export function ToravelLendingDrawDetailsScreen({
  navigation,
  route: {
    params: { tranche },
  },
}: ScreenProps<'ToravelLendingDrawDetails'>) {
  const [i18n] = useI18n(drawDetailsStrings);
  const { goBackWithResult } = useResultNavigation<'ToravelLendingDrawDetails'>();
  useScreenName(tranche.name);
  const { headerAccessory } = DRAW_DETAILS_DISPLAY_STATE_CONFIG[tranche.displayState];
  return (
    <SheetScreen
      header={{
        left: (
          <IconButton
            type="cross"
            emphasis="tertiary"
            accessibilityLabel={i18n.translate('closeAccessibilityLabel')}
            trackingName="ToravelLendingDrawDetailsCloseButton"
            onPress={navigation.goBack}
          />
        ),
        middle: (
          <Box flexDirection="row" alignItems="center" gap="200" maxWidth="100%">
            {headerAccessory === 'repaymentProgress' && (
              <ProgressCircle progress={getRepaymentProgress(tranche)} />
            )}
            <Text
              variant="body+"
              accessibilityRole="header"
              numberOfLines={1}
              maxFontSizeMultiplier={LARGEST_TITLE_SCALE}
              flexShrink={1}
            >
              {tranche.name}
            </Text>
          </Box>
        ),
        right: (
          <IconButton
            type="edit"
            emphasis="tertiary"
            accessibilityLabel={i18n.translate('editAccessibilityLabel')}
            trackingName="ToravelLendingDrawDetailsEditButton"
            onPress={() => goBackWithResult({ action: 'edit' })}
          />
        ),
      }}
    >
      <ToravelLendingDrawDetailsContent
        tranche={tranche}
        onPayEarly={() => goBackWithResult({ action: 'payEarly' })}
      />
    </SheetScreen>
  );
}

interface ContentProps {
  tranche: CashTrancheDetails;
  onPayEarly(): void;
}

function ToravelLendingDrawDetailsContent({ tranche, onPayEarly }: ContentProps) {
  const [i18n] = useI18n(drawDetailsStrings);
  const { badgeVariant, rowMode } = DRAW_DETAILS_DISPLAY_STATE_CONFIG[tranche.displayState];
  const descriptionKey = getDescriptionKey(tranche);
  return (
    <SheetScroll gap="600">
      <Box alignItems="center" gap="200">
        <MoneyText money={getHeroAmount(tranche)} variant="numberMedium" textAlign="center" />
        <Box alignItems="center">
          <Badge text={i18n.translate(`status.${tranche.displayState}`)} variant={badgeVariant} />
        </Box>
      </Box>
      <CompactList rows={useRows(tranche)} />
      {descriptionKey && (
        <Box padding="400" borderRadius="rounded-md" backgroundColor="surface-sunken">
          <Text variant="body" color="text-secondary" textAlign="center">
            {i18n.translate(descriptionKey, { partner: tranche.partner ?? '' })}
          </Text>
        </Box>
      )}
      {(rowMode === 'toBePaidDraw' || rowMode === 'repayingDraw') && (
        <Button emphasis="high" trackingName="ToravelLendingPayEarlyButton" onPress={onPayEarly}>
          {i18n.translate('payEarly')}
        </Button>
      )}
    </SheetScroll>
  );
}

function useRows(tranche: CashTrancheDetails): CompactListRow[] {
  const [i18n] = useI18n(drawDetailsStrings);
  const formatMoney = useFormatMoney();
  const { formatNumber } = useNormalizeNumber();
  const { apr, fundedAt, drawAmount, accrualStartDate, repaymentPeriodEndDate } = tranche;

  const rate = apr.isKnown && {
    label: i18n.translate('interestRate'),
    value:
      Number.parseFloat(apr.current) === 0
        ? i18n.translate('fixedFee')
        : i18n.translate('interestRateValue', {
            rate: formatNumber(Number(apr.current), monthlyRateDigits),
          }),
  };
  const amountFunded = { label: i18n.translate('amountFunded'), value: formatMoney(drawAmount) };

  const date = (day: string, year?: 'numeric') =>
    i18n.formatDate(parseLocalDate(day), { month: 'short', day: 'numeric', year });

  switch (DRAW_DETAILS_DISPLAY_STATE_CONFIG[tranche.displayState].rowMode) {
    case 'requestedDraw':
      return present([
        tranche.startDate && {
          label: i18n.translate('requestedOn'),
          value: date(tranche.startDate, 'numeric'),
        },
        rate,
      ]);
    case 'toBePaidDraw':
    case 'repayingDraw':
      return present([
        fundedAt && {
          label: i18n.translate('fundedOn'),
          value: formatDrawDate(i18n, fundedAt),
        },
        rate,
        amountFunded,
        {
          label: i18n.translate('interestToDate'),
          value: formatMoney(tranche.totalInterestCharged),
        },
      ]);
    case 'fundedDraw':
      return present([
        amountFunded,
        rate,
        { label: i18n.translate('interestPaid'), value: formatMoney(tranche.interestAccrued) },
        repaymentPeriodEndDate &&
          accrualStartDate && {
            label: i18n.translate('repaymentPeriod'),
            value: i18n.translate('repaymentPeriodValue', {
              startDate: date(accrualStartDate),
              endDate: date(repaymentPeriodEndDate, 'numeric'),
            }),
          },
      ]);
  }
}

const present = (rows: (CompactListRow | false | '' | null)[]) => rows.filter((row) => !!row);

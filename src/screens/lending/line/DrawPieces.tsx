import { Box, Text, useCurrency, useTextScaleSettings } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import type { I18n } from '@ledgora/i18n';
import type { ComponentProps } from 'react';
import { formatDay } from '#components/dates';
import { ListItem } from '#components/list';
import { ProgressCircle, type ProgressCircleProps } from '#components/progress-circle';
import { CurrencyCode } from '#core/schema';
import type { TrancheDisplayState } from './draws';
import type { LineOfCreditTranche, Money } from './lineOfCreditAccount';

/** An amount that the server leaves out is shown as zero. */
export function useFormatMoney() {
  const { formatMoney } = useCurrency();
  return (money?: Money | null) =>
    formatMoney(
      { amount: money?.amount || '0', currencyCode: money?.currencyCode ?? CurrencyCode.Usd },
      2,
    );
}

type MoneyTextProps = Pick<ComponentProps<typeof Text>, 'variant' | 'color' | 'textAlign'> & {
  money?: Money | null;
};

/** Keeps an amount on one line. Large amounts grow only a little with the phone's text size. */
export const MoneyText = ({ money, ...text }: MoneyTextProps) => (
  <Text
    {...text}
    numberOfLines={1}
    maxFontSizeMultiplier={String(text.variant).startsWith('number') ? 1.2 : undefined}
  >
    {useFormatMoney()(money)}
  </Text>
);

/** Formats the server's date without converting it to the phone's time zone. */
export const formatDrawDate = (i18n: I18n, day: string) =>
  formatDay(i18n, day, { month: 'short', day: 'numeric', year: 'numeric', timeZone: 'UTC' });

const rings: Record<TrancheDisplayState, Partial<ProgressCircleProps>> = {
  pending: { status: 'pending' },
  denied: { status: 'denied' },
  failed: { status: 'denied' },
  repaid: { progress: 1, status: 'complete' },
  repaying: {},
  to_be_paid: {},
};

function DrawStatusTile({ state, progress }: { state: TrancheDisplayState; progress: number }) {
  const { dimensions, effectStyles } = useValtrioTheme();
  const isActive = state === 'repaying';
  return (
    <Box
      width={dimensions.avatarLarge}
      height={dimensions.avatarLarge}
      alignItems="center"
      justifyContent="center"
      borderRadius="rounded-sm"
      backgroundColor={isActive ? 'bg-fill' : 'bg-fill-tertiary'}
      style={isActive && effectStyles['shadow-default']}
    >
      <ProgressCircle size="medium" progress={isActive ? progress : 0} {...rings[state]} />
    </Box>
  );
}

interface DrawItemProps {
  draw: LineOfCreditTranche;
  state: TrancheDisplayState;
  summary: string;
  amount: Money;
  stateText?: string;
  trackingName: string;
  onPress(): void;
}

/** A row in any list of draws. */
export function DrawItem({
  draw,
  state,
  summary,
  amount,
  stateText,
  trackingName,
  onPress,
}: DrawItemProps) {
  const { isAccessibleFontScale } = useTextScaleSettings();
  const formatMoney = useFormatMoney();
  const textAlign = isAccessibleFontScale ? 'left' : 'right';
  const amounts = (
    <Box>
      <MoneyText money={amount} variant="body+" textAlign={textAlign} />
      {stateText && (
        <Text variant="body" color="text-secondary" textAlign={textAlign}>
          {stateText}
        </Text>
      )}
    </Box>
  );
  return (
    <ListItem
      density="compact"
      accessibilityLabel={[draw.name, summary, formatMoney(amount), stateText]
        .filter(Boolean)
        .join(', ')}
      trackingContext={{ trackingName, componentValue: state }}
      onPress={onPress}
    >
      <ListItem.Leading size="large">
        <DrawStatusTile state={state} progress={draw.progress} />
      </ListItem.Leading>
      <ListItem.Content>
        <ListItem.Title title={draw.name} />
        <ListItem.Summary text={summary} />
        {isAccessibleFontScale && amounts}
      </ListItem.Content>
      {!isAccessibleFontScale && <ListItem.Trailing>{amounts}</ListItem.Trailing>}
    </ListItem>
  );
}

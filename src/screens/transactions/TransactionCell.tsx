import {
  Box,
  ComponentType,
  ReanimatedBox,
  Text,
  useCurrency,
  useTextScaleSettings,
} from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useDeviceValue, windowSize } from '@ledgora/platform';
import { memo, useEffect, useState } from 'react';
import { FadeIn } from 'react-native-reanimated';
import { Avatar, type AvatarProps } from '#components/avatar';
import { Badge } from '#components/badge';
import { widthOf } from '#components/fitting-text';
import { RowDivider } from '#components/list';
import { SinglePressable, type SinglePressableProps } from '#components/tracked-pressable';
import { useIsDomesticUSWiresEnabled } from '#core/flags';
import { useTransactionStatusBadge } from './TransactionStatusBadge';
import {
  TransactionSubtitle,
  type TransactionSubtitleProps,
  useTransactionSubtitle,
} from './TransactionSubtitle';
import { getTransactionAvatarVariant } from './transactionIcon';
import type { Transaction } from './transactionModel';

export interface TransactionCellProps
  extends TransactionSubtitleProps,
    Pick<SinglePressableProps, 'ignoresPress'> {
  /** Fades the row in, as it has arrived since the last refresh. */
  showAsNew?: boolean;
  /** The IDs of rows that have faded in. The list mounts them again when the user scrolls back. */
  shownBefore?: Set<string>;
  hideDivider?: boolean;
  onPress?: () => void;
  onPressIn?: () => void;
  onPressOut?: () => void;
}

/** One transaction in a list. */
export function TransactionCell({
  transaction,
  bankAccount,
  subtitle,
  showDate,
  showAsNew = false,
  shownBefore,
  hideDivider = false,
  ignoresPress,
  onPress,
  onPressIn,
  onPressOut,
}: TransactionCellProps) {
  const { dimensions, spacing, textVariants } = useValtrioTheme();
  const { fontScale, isAccessibleFontScale } = useTextScaleSettings();
  const { width } = useDeviceValue(windowSize);
  const { formatMoney } = useCurrency();
  const { id, display, metadata, status, amount } = transaction;
  const [fadesIn] = useState(showAsNew && !shownBefore?.has(id));
  useEffect(() => void shownBefore?.add(id), [shownBefore, id]);
  const badge = useTransactionStatusBadge(status, metadata);
  const amountText = formatMoney(amount);
  const isBadgeBelow =
    badge &&
    !isAccessibleFontScale &&
    isTitleHidden(display.title, badge.text + amountText, {
      width,
      fontScale,
      fontSize: textVariants['body+'].fontSize,
    });
  const secondLine = useTransactionSubtitle({ transaction, bankAccount, subtitle, showDate });

  const subtitleText = <TransactionSubtitle transaction={transaction} subtitle={secondLine} />;
  const content = (
    <Box flexDirection="row" alignItems="center" gap="400" padding="200">
      <TransactionAvatar display={display} metadata={metadata} />
      <Box flex={1} gap="050">
        <Box
          flexDirection="row"
          flexWrap={isAccessibleFontScale ? 'wrap' : undefined}
          alignItems="center"
          gap="200"
        >
          <Text
            variant="body+"
            numberOfLines={isAccessibleFontScale ? undefined : 1}
            flexShrink={1}
          >
            {display.title}
          </Text>
          {badge && !isBadgeBelow && <Badge {...badge} />}
          <Text
            variant="body+"
            marginLeft={isAccessibleFontScale ? undefined : '200'}
            flexGrow={1}
            // As on the phone; Firefox would break the line after the minus sign.
            flexShrink={0}
            textAlign="right"
          >
            {amountText}
          </Text>
        </Box>
        {isBadgeBelow ? (
          <Box flexDirection="row" alignItems="center" gap="200">
            <Badge {...badge} />
            <Box flexShrink={1}>{subtitleText}</Box>
          </Box>
        ) : (
          subtitleText
        )}
      </Box>
    </Box>
  );
  const label = [
    display.title,
    amountText,
    badge?.text,
    // Without date headings, the second line shows the date.
    showDate ? secondLine : subtitle,
  ]
    .filter(Boolean)
    .join(', ');
  const isPressable = !!(onPress || onPressIn || onPressOut);
  const row = (
    <>
      {isPressable ? (
        <SinglePressable
          accessible
          accessibilityLabel={label}
          componentType={ComponentType.Cell}
          trackingName="TransactionCell"
          opens="TransactionDetails"
          ignoresPress={ignoresPress}
          onPress={onPress}
          onPressIn={onPressIn}
          onPressOut={onPressOut}
        >
          {({ pressed }) => (
            <Box borderRadius="medium" backgroundColor={pressed ? 'surface-sunken' : undefined}>
              {content}
            </Box>
          )}
        </SinglePressable>
      ) : (
        <Box accessible accessibilityLabel={label}>
          {content}
        </Box>
      )}
      <RowDivider
        key={id}
        isHidden={hideDivider}
        // Aligned with the texts.
        left={dimensions.avatarLarge + 2 * spacing['400']}
        right={2 * spacing['200']}
      />
    </>
  );
  // Rows without an animated view render faster.
  if (!fadesIn) return <Box paddingHorizontal="200">{row}</Box>;
  return (
    <ReanimatedBox key={id} paddingHorizontal="200" entering={FadeIn.duration(1000)}>
      {row}
    </ReanimatedBox>
  );
}

/** The width of a row's picture, spaces and the padding of its badge. */
const FIXED_WIDTH = 132;
/** What is always left of a title, as a multiple of its font's size: some eight letters. */
const LEAST_TITLE = 3.5;

/** Whether what stands beside a title hides whom the money went to; in larger text, even its end. */
function isTitleHidden(
  title: string,
  beside: string,
  { width, fontScale, fontSize }: { width: number; fontScale: number; fontSize: number },
) {
  const room = (width - FIXED_WIDTH) / (fontSize * fontScale) - widthOf(beside);
  const least = fontScale > 1 ? Number.POSITIVE_INFINITY : LEAST_TITLE;
  return room < Math.min(widthOf(title), least);
}

/** Renders again only when its content changes, not for new handlers. */
export const TransactionRow = memo(
  TransactionCell,
  (before, after) =>
    before.transaction === after.transaction &&
    before.bankAccount === after.bankAccount &&
    before.showAsNew === after.showAsNew &&
    before.showDate === after.showDate &&
    before.hideDivider === after.hideDivider,
);

export interface TransactionAvatarProps extends Pick<Transaction, 'display' | 'metadata'> {
  size?: AvatarProps['size'];
  shape?: AvatarProps['shape'];
}

export function TransactionAvatar({
  display,
  metadata,
  size = 'large',
  shape = 'rectangle',
}: TransactionAvatarProps) {
  const domesticUSWiresEnabled = useIsDomesticUSWiresEnabled();
  return (
    <Avatar
      size={size}
      shape={shape}
      {...getTransactionAvatarVariant(display, metadata, domesticUSWiresEnabled)}
    />
  );
}

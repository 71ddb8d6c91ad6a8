import { Box, ReanimatedBox } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { FadeIn } from 'react-native-reanimated';
import { SkeletonBone } from '#components/skeleton';
import {
  getTransactionDetailsAccountCardHeight,
  getTransactionDetailsScaledAmountHeight,
} from './heights';
import { AmountFrame, TransactionDetailsScroll } from './TransactionDetailsScroll';

/** Amounts hardly grow with the text size, as they have to fit in one line. */
const LARGEST_AMOUNT_SCALE = 1.2;
const DIRECTION_ICON_SIZE = 28;

interface TransactionDetailsSkeletonProps {
  minHeight: number;
  fontScale: number;
}

/** Placeholders for what every transaction has: the amount and two accounts. */
export function TransactionDetailsSkeleton({
  minHeight,
  fontScale,
}: TransactionDetailsSkeletonProps) {
  const theme = useValtrioTheme();
  const amountScale = Math.min(fontScale, LARGEST_AMOUNT_SCALE);
  const card = (
    <SkeletonBone
      width="100%"
      height={getTransactionDetailsAccountCardHeight(theme, fontScale, { hasSubtitle: true })}
      borderRadius="rounded-md"
    />
  );
  return (
    <ReanimatedBox flex={1} entering={FadeIn.duration(theme.durations.sm)}>
      <TransactionDetailsScroll testID="transaction-details-skeleton" minHeight={minHeight}>
        <AmountFrame>
          <Box height={getTransactionDetailsScaledAmountHeight(theme, amountScale)} />
          <Box />
        </AmountFrame>
        <Box gap="100">
          {card}
          <Box alignSelf="center" zIndex={1} style={{ marginVertical: -DIRECTION_ICON_SIZE / 2 }}>
            <SkeletonBone
              width={DIRECTION_ICON_SIZE}
              height={DIRECTION_ICON_SIZE}
              borderRadius="rounded-full"
              backgroundColor="surface-elevated-on-base"
            />
          </Box>
          {card}
        </Box>
      </TransactionDetailsScroll>
    </ReanimatedBox>
  );
}

import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useScreenFooterHeight, useSheetScreenHeaderHeight } from '#components/screen';

interface TransactionDetailsScrollProps {
  testID?: string;
  minHeight?: number;
  children: ReactNode;
}

/** The sheet's body: one column that scrolls below the header and the footer. */
export function TransactionDetailsScroll({
  testID,
  minHeight,
  children,
}: TransactionDetailsScrollProps) {
  const { spacing, colors } = useValtrioTheme();
  const paddingTop = useSheetScreenHeaderHeight();
  const covered = Math.max(useScreenFooterHeight(), useSafeAreaInsets().bottom);
  return (
    <ScrollView
      testID={testID}
      showsVerticalScrollIndicator={false}
      contentContainerStyle={{
        minHeight,
        padding: spacing['400'],
        paddingTop,
        paddingBottom: spacing['400'] + covered,
        backgroundColor: colors['surface-elevated-on-scrim'],
      }}
    >
      <Box gap="400" paddingTop="special-safeViewInsetB">
        {children}
      </Box>
    </ScrollView>
  );
}

/** Gives the amount and its placeholder the same spacing. */
export const AmountFrame = ({ children }: { children: ReactNode }) => (
  <Box alignItems="center" paddingTop="400" paddingBottom="800" gap="200">
    {children}
  </Box>
);

import { type SpacingKey, useValtrioTheme } from '@ledgora/design-tokens';
import { useFittedScroll } from '@ledgora/platform/stack';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useBottomInset } from '#components/screen-state';
import { useSheetScreenHeaderHeight } from './SheetScreen';

interface SheetScrollProps {
  gap?: SpacingKey;
  children: ReactNode;
}

/** The body of a sheet that is as high as its content. It scrolls where large texts need more room. */
export function SheetScroll({ gap = '400', children }: SheetScrollProps) {
  const { spacing } = useValtrioTheme();
  const headerHeight = useSheetScreenHeaderHeight();
  return (
    <ScrollView
      {...useFittedScroll(useBottomInset())}
      showsVerticalScrollIndicator={false}
      // Buttons accept the first press also while the keyboard is open.
      keyboardShouldPersistTaps="handled"
      contentContainerStyle={{
        gap: spacing[gap],
        padding: spacing['400'],
        paddingTop: headerHeight + spacing['400'],
      }}
    >
      {children}
    </ScrollView>
  );
}

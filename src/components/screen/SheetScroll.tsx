import { type AppTheme, type SpacingKey, useValtrioTheme } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import { ScrollView } from 'react-native';
import { useSheetScreenHeaderHeight } from './SheetScreen';

interface SheetScrollProps {
  gap?: SpacingKey<AppTheme>;
  children: ReactNode;
}

/** The body of a sheet that is as high as its content. It scrolls where large texts need more room. */
export function SheetScroll({ gap = '400', children }: SheetScrollProps) {
  const { spacing } = useValtrioTheme();
  const headerHeight = useSheetScreenHeaderHeight();
  return (
    <ScrollView
      showsVerticalScrollIndicator={false}
      // A press on a button counts also while somebody types.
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

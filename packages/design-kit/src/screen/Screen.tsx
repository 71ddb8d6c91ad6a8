import type { AppTheme, ColorKey } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import { Box } from '../box';
import type { Edge } from '../layout/AppliedEdges';
import { SafeAreaView, sideEdges } from '../layout/safeArea';
import { ScreenContextProvider } from '../scroll-view';

export interface ScreenProps {
  backgroundColor?: ColorKey<AppTheme>;
  /** Where the phone's bars are kept clear. What scrolls does that by itself above and below. */
  edges?: readonly Edge[];
  children?: ReactNode;
}

/** The frame of a page, below the navigator's header. */
export const Screen = ({ backgroundColor = 'bg', edges = sideEdges, children }: ScreenProps) => (
  <Box flex={1} backgroundColor={backgroundColor}>
    <ScreenContextProvider>
      <SafeAreaView edges={edges}>{children}</SafeAreaView>
    </ScreenContextProvider>
  </Box>
);

import type { ColorKey } from '@ledgora/design-tokens';
import type { ReactNode } from 'react';
import { Box } from '../box';
import type { Edge } from '../layout/AppliedEdges';
import { SafeAreaView, sideEdges } from '../layout/safeArea';
import { ScreenContextProvider } from '../scroll-view';

export interface ScreenProps {
  backgroundColor?: ColorKey;
  /** The edges with insets for the phone's bars. Scrolling content adds its own above and below. */
  edges?: readonly Edge[];
  children?: ReactNode;
}

/** The kit's screen: a plain frame for a page below the navigator's header. */
export const Screen = ({ backgroundColor = 'bg', edges = sideEdges, children }: ScreenProps) => (
  <Box flex={1} backgroundColor={backgroundColor}>
    <ScreenContextProvider>
      <SafeAreaView edges={edges}>{children}</SafeAreaView>
    </ScreenContextProvider>
  </Box>
);

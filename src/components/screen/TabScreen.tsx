import { Text } from '@ledgora/design-kit';
import type { ReactNode } from 'react';
import { Screen } from './Screen';
import { ScreenHeader } from './ScreenHeader';

/** The frame of a tab: its title on the left, and room for the tab bar. */
export const TabScreen = ({ title, children }: { title: string; children: ReactNode }) => (
  <Screen
    footerFade="scrim"
    header={
      <ScreenHeader
        left={
          <Text variant="titleMedium+" accessibilityRole="header">
            {title}
          </Text>
        }
      />
    }
  >
    {children}
  </Screen>
);

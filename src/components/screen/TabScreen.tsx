import { Text } from '@ledgora/design-kit';
import type { ReactNode } from 'react';
import { Screen, type ScreenProps } from './Screen';
import { ScreenHeader } from './ScreenHeader';

interface TabScreenProps extends Pick<ScreenProps, 'footerFade'> {
  title: string;
  right?: ReactNode;
  children: ReactNode;
}

/** The frame of a tab: its title on the left, and room for the tab bar. */
export const TabScreen = ({ title, right, footerFade = 'scrim', children }: TabScreenProps) => (
  <Screen
    footerFade={footerFade}
    header={
      <ScreenHeader
        left={
          <Text variant="titleMedium+" accessibilityRole="header">
            {title}
          </Text>
        }
        right={right}
      />
    }
  >
    {children}
  </Screen>
);

import { AppProvider } from '@ledgora/design-kit';
import { valtrioTheme } from '@ledgora/design-tokens';
import { SafeAreaProvider } from '@ledgora/platform/components';
import type { PropsWithChildren } from 'react';

/** What everything drawn stands on: the app's theme, and how far the phone's bars reach in. */
export const AurelinProvider = ({ children }: PropsWithChildren) => (
  <AppProvider theme={valtrioTheme} androidSafeAreaEnabled>
    <SafeAreaProvider>{children}</SafeAreaProvider>
  </AppProvider>
);

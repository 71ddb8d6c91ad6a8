import { AppProvider } from '@ledgora/design-kit';
import { valtrioTheme } from '@ledgora/design-tokens';
import { SafeAreaProvider } from '@ledgora/platform/components';
import type { PropsWithChildren } from 'react';
import { DialogProvider } from '#components/dialogs';
import { ToastProvider } from '#components/toasts';

/** What everything drawn stands on: the app's theme, the phone's safe areas, dialogs and toasts. */
export const AurelinProvider = ({ children }: PropsWithChildren) => (
  <AppProvider theme={valtrioTheme} androidSafeAreaEnabled>
    <SafeAreaProvider>
      <DialogProvider>
        <ToastProvider>{children}</ToastProvider>
      </DialogProvider>
    </SafeAreaProvider>
  </AppProvider>
);

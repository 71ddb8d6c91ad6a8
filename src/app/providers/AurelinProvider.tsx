import { AppProvider } from '@ledgora/design-kit';
import { valtrioTheme } from '@ledgora/design-tokens';
import { KeyboardProvider, SafeAreaProvider } from '@ledgora/platform/components';
import type { PropsWithChildren } from 'react';
import { DialogProvider } from '#components/dialogs';
import { ToastProvider } from '#components/toasts';

/** Provides the theme, the phone's safe areas and keyboard, dialogs and toasts. */
export const AurelinProvider = ({ children }: PropsWithChildren) => (
  <AppProvider theme={valtrioTheme} androidSafeAreaEnabled>
    <SafeAreaProvider>
      <KeyboardProvider>
        <DialogProvider>
          <ToastProvider>{children}</ToastProvider>
        </DialogProvider>
      </KeyboardProvider>
    </SafeAreaProvider>
  </AppProvider>
);

import { valtrioTheme } from '@ledgora/design-tokens';
import { I18nContext, I18nManager } from '@ledgora/i18n';
import type { ReactNode } from 'react';
import { AppProvider } from './layout/AppProvider';

const manager = new I18nManager({ locale: 'en', currency: 'usd', fallbackLocale: 'en' });

/** The providers that the kit's components need in a test. */
export const KitTestRoot = ({ children }: { children: ReactNode }) => (
  <AppProvider theme={valtrioTheme} androidSafeAreaEnabled>
    <I18nContext value={manager}>{children}</I18nContext>
  </AppProvider>
);

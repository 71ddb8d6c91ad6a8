import { type AppTheme, type KitTheme, ThemeProvider } from '@ledgora/design-tokens';
import { createContext, type ReactNode, useContext } from 'react';

const SafeAreaEnabledContext = createContext(false);

/** Whether the kit's components keep clear of the phone's bars. */
export const useAndroidSafeAreaEnabled = () => useContext(SafeAreaEnabledContext);

/** The kit's root: the theme of everything inside, and how the kit treats the phone's bars. */
export const AppProvider = ({
  theme,
  androidSafeAreaEnabled = false,
  children,
}: {
  theme: AppTheme | KitTheme;
  androidSafeAreaEnabled?: boolean;
  children?: ReactNode;
}) => (
  <SafeAreaEnabledContext value={androidSafeAreaEnabled}>
    <ThemeProvider theme={theme}>{children}</ThemeProvider>
  </SafeAreaEnabledContext>
);

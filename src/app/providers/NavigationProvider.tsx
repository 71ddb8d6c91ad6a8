import { useValtrioTheme } from '@ledgora/design-tokens';
import { DefaultTheme, NavigationContainer } from '@react-navigation/native';
import { type PropsWithChildren, useMemo } from 'react';
import { navigationRef } from '#core/navigation';

export function NavigationProvider({ children }: PropsWithChildren) {
  const { colors } = useValtrioTheme();
  // Seen for a moment wherever a screen's code is still on its way.
  const background = colors['surface-base'];
  const theme = useMemo(
    () => ({ ...DefaultTheme, colors: { ...DefaultTheme.colors, background } }),
    [background],
  );
  return (
    // A page that this phone doesn't have, or not now, simply doesn't open.
    <NavigationContainer ref={navigationRef} theme={theme} onUnhandledAction={() => {}}>
      {children}
    </NavigationContainer>
  );
}

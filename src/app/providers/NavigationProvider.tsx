import { useValtrioTheme } from '@ledgora/design-tokens';
import { DefaultTheme, NavigationContainer, type Theme } from '@react-navigation/native';
import { type PropsWithChildren, useMemo } from 'react';
import type { TextStyle } from 'react-native';
import { navigationRef } from '#core/navigation';

export function NavigationProvider({ children }: PropsWithChildren) {
  const { colors, textVariants } = useValtrioTheme();
  // Shown briefly while the code of a screen loads.
  const background = colors['surface-base'];
  const theme = useMemo(() => {
    const regular = faceOf(textVariants.body);
    const medium = faceOf(textVariants['body+']);
    return {
      ...DefaultTheme,
      colors: { ...DefaultTheme.colors, background },
      fonts: { regular, medium, bold: medium, heavy: medium },
    };
  }, [background, textVariants]);
  return (
    // Links to a page that isn't available on this phone, or not now, do nothing.
    <NavigationContainer ref={navigationRef} theme={theme} onUnhandledAction={() => {}}>
      {children}
    </NavigationContainer>
  );
}

/**
 * The navigators' own headers have their own text sizes, so they take only the font of a variant.
 */
const faceOf = ({ fontFamily, fontWeight }: TextStyle) =>
  ({ fontFamily, fontWeight }) as Theme['fonts']['regular'];

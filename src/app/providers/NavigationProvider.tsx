import { useValtrioTheme } from '@ledgora/design-tokens';
import { DefaultTheme, NavigationContainer, type Theme } from '@react-navigation/native';
import { type PropsWithChildren, useMemo } from 'react';
import type { TextStyle } from 'react-native';
import { navigationRef } from '#core/navigation';

export function NavigationProvider({ children }: PropsWithChildren) {
  const { colors, textVariants } = useValtrioTheme();
  // Seen for a moment wherever a screen's code is still on its way.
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
    // A page that this phone doesn't have, or not now, simply doesn't open.
    <NavigationContainer ref={navigationRef} theme={theme} onUnhandledAction={() => {}}>
      {children}
    </NavigationContainer>
  );
}

/** What the navigators' own headers take of a text variant: they have sizes of their own. */
const faceOf = ({ fontFamily, fontWeight }: TextStyle) =>
  ({ fontFamily, fontWeight }) as Theme['fonts']['regular'];

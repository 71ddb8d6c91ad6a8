import { fontScale as chosenScale, fontScaleLeftToApp, useDeviceValue } from '@ledgora/platform';
import { createContext, type ReactNode, useContext, useMemo } from 'react';
import type { BaseTheme } from './baseTheme';

export interface Styling {
  theme: BaseTheme;
  /** How much the app itself has to enlarge texts. */
  fontScale: number;
  /** The user has chosen larger texts, whether the phone or the app enlarges them. */
  isEnlarged: boolean;
  /** The phone enlarges texts while it draws them, so the app must not. */
  isEnlargedByPhone: boolean;
  /** Styles that were already looked up, so that equal boxes and texts share one. */
  known: Map<string, object>;
}

const StylingContext = createContext<Styling | null>(null);
const knownStyles = new WeakMap<BaseTheme, Map<string, object>>();

function knownStylesOf(theme: BaseTheme) {
  let known = knownStyles.get(theme);
  if (!known) knownStyles.set(theme, (known = new Map()));
  return known;
}

/** Provides the theme to everything inside. */
export function ThemeProvider({ theme, children }: { theme: BaseTheme; children?: ReactNode }) {
  const chosen = useDeviceValue(chosenScale);
  const fontScale = useDeviceValue(fontScaleLeftToApp);
  const styling = useMemo(
    () => ({
      theme,
      fontScale,
      isEnlarged: chosen > 1,
      isEnlargedByPhone: chosen > fontScale,
      known: knownStylesOf(theme),
    }),
    [theme, chosen, fontScale],
  );
  return <StylingContext value={styling}>{children}</StylingContext>;
}

export function useStyling(): Styling {
  const styling = useContext(StylingContext);
  if (!styling) throw new Error('No theme: a ThemeProvider must stand above what is drawn');
  return styling;
}

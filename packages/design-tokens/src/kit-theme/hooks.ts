import { AccessibilityInfoNativeModule } from '@ledgora/platform';
import { useEffect, useState } from 'react';
import type { AppTheme } from '../app-theme';
import { useStyling } from '../styling/ThemeProvider';
import { useErrorLog } from './configuration';
import { type KitTheme, theme } from './theme';
import { platformFonts, Typography, VariantFactory } from './typography';

type Groups = Omit<KitTheme, 'name'>;
type Overrides = { [Group in keyof Groups]?: Partial<Groups[Group]> } & { name?: KitTheme['name'] };

/** A new theme: the kit's own with some of its values replaced. */
export const createTheme = ({ name, ...groups }: Overrides = {}): KitTheme => ({
  name: name ?? theme.name,
  borderRadii: { ...theme.borderRadii, ...groups.borderRadii },
  borderWidth: { ...theme.borderWidth, ...groups.borderWidth },
  dimensions: { ...theme.dimensions, ...groups.dimensions },
  fontFamilies: { ...theme.fontFamilies, ...groups.fontFamilies },
  spacing: { ...theme.spacing, ...groups.spacing },
  textVariants: { ...theme.textVariants, ...groups.textVariants },
  colors: { ...theme.colors, ...groups.colors },
  cellVariants: { ...theme.cellVariants, ...groups.cellVariants },
  boldStyle: { ...theme.boldStyle, ...groups.boldStyle },
  italicStyle: { ...theme.italicStyle, ...groups.italicStyle },
});

const boldTextTheme = createTheme({
  textVariants: Typography(
    VariantFactory({
      ...platformFonts,
      fontWeightAdjuster: (weight) => (weight === '400' ? '600' : '700'),
    }),
  ).textVariants,
});

export const AccessibilityInfo = {
  isBoldTextEnabled: () => AccessibilityInfoNativeModule.getIsBoldTextEnabled(),
  addEventListener: (eventName: 'boldTextChanged', handler: (boldTextEnabled: boolean) => void) =>
    AccessibilityInfoNativeModule.addListener(eventName, (event) => handler(event.boldTextEnabled)),
};

/** Whether bold texts are turned on in the phone's settings. */
export function useBoldTextEnabled() {
  const [boldTextEnabled, setBoldTextEnabled] = useState(false);
  const logError = useErrorLog();
  useEffect(() => {
    AccessibilityInfo.isBoldTextEnabled().then(setBoldTextEnabled, logError);
    const subscription = AccessibilityInfo.addEventListener('boldTextChanged', setBoldTextEnabled);
    return () => subscription.remove();
  }, [logError]);
  return boldTextEnabled;
}

/** The app's theme or, inside the kit's `Popover`, the kit's own, which lacks the keys that the app adds. */
type MountedTheme = {
  [Group in keyof KitTheme]: KitTheme[Group] & Partial<AppTheme[Group]>;
};

/**
 * The theme that is mounted above, for the kit's components. What can't do without the app's own keys
 * takes `useValtrioTheme`.
 */
export const useTheme = () => useStyling().theme as MountedTheme;

/** The kit's own theme, whatever is mounted, in heavier type for those who asked for it. */
export const useAurelinTheme = () => (useBoldTextEnabled() ? boldTextTheme : theme);

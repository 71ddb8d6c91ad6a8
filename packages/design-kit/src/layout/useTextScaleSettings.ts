import { fontScale as deviceFontScale, useDeviceValue } from '@ledgora/platform';

/**
 * From this scale on, texts need more room than a row has. Many phones offer 1.3 as their largest
 * size.
 */
const ACCESSIBLE_FONT_SCALE = 1.25;

/** The user's text size, and whether rows should become columns because of it. */
export function useTextScaleSettings() {
  const fontScale = useDeviceValue(deviceFontScale);
  const isAccessibleFontScale = fontScale >= ACCESSIBLE_FONT_SCALE;
  return {
    fontScale,
    isAccessibleFontScale,
    flexDirection: (usual: 'row' | 'column' = 'row'): 'row' | 'column' =>
      isAccessibleFontScale ? 'column' : usual,
  };
}

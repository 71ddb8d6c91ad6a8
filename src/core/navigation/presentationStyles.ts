import type { AppTheme } from '@ledgora/design-tokens';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';
import type { PresentationStyle } from './defineRoute';

/** The surface of a form sheet: it stands out from the dimmed screen by a light upper edge. */
export const getFormSheetContentStyle = ({ colors }: AppTheme) => ({
  backgroundColor: colors['surface-elevated-on-scrim'],
  boxShadow: [
    {
      inset: true,
      offsetX: 0,
      offsetY: 6,
      blurRadius: 4,
      spreadDistance: -4,
      color: colors['content-inverse-primary'],
    },
  ],
});

/** How the screens of a group open. A route's own options go before these, key by key. */
export function getPresentationStyleOptions(
  style: PresentationStyle | undefined,
  theme: AppTheme,
  bottomInset: number,
): NativeStackNavigationOptions {
  switch (style) {
    case 'formSheet':
      return {
        headerShown: false,
        presentation: 'formSheet',
        sheetAllowedDetents: 'fitToContents',
        sheetGrabberVisible: false,
        sheetCornerRadius: theme.borderRadii['rounded-lg'],
        // When the content changes twice, or while the keyboard closes, the library would take the sheet's momentary place
        // for its resting place, and leave it in mid-air or partly below the screen.
        sheetResizeAnimationEnabled: false,
        contentStyle: {
          ...getFormSheetContentStyle(theme),
          paddingBottom: bottomInset,
        },
      };
    case 'transparentModal':
      return {
        headerShown: false,
        presentation: 'transparentModal',
        animation: 'none',
        gestureEnabled: false,
        contentStyle: { backgroundColor: 'transparent' },
      };
    case 'fullScreenModal':
      return { headerShown: false, presentation: 'fullScreenModal', gestureEnabled: false };
    case 'webView':
      return { headerShown: true, headerShadowVisible: false };
    default:
      return { headerShown: false };
  }
}

/** A sheet of its own height: half the screen at first; dragged up, all of it. */
export const halfSheet = {
  navigationType: 'modal',
  presentationStyle: 'formSheet',
  options: (theme: AppTheme) => ({
    sheetAllowedDetents: [0.5, 1],
    sheetInitialDetentIndex: 0,
    contentStyle: getFormSheetContentStyle(theme),
  }),
} as const;

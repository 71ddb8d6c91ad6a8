import { AurelinScreens } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { debouncePresses } from '@ledgora/platform';
import { createStack, sheetOptions, useSheetSurroundings } from '@ledgora/platform/stack';
import { useEffect } from 'react';
import { useBottomInset } from '#components/screen-state';
import { TitleBar } from '#components/title-bar';
import {
  getPresentationStyleOptions,
  isLeaving,
  navigationRef,
  RegisteredRoutesContext,
  recordKivaroRoute,
  routeRegistry,
} from '#core/navigation';
import { useNavigationReporter } from '../observability/useNavigationReporter';
import { productionRoutes } from './productionRoutes.generated';
import { useEligibleRoutes } from './useEligibleRoutes';

const Stack = createStack();
const initialRoutes = productionRoutes.filter((route) => route.initialRoute);
if (initialRoutes.length !== 1)
  throw new Error(`The app starts with one route, not with ${initialRoutes.length}`);

/** Longer than a user drags a sheet. A sheet that closes while it is dragged doesn't report the end. */
const LONGEST_DRAG_MS = 5000;
/** Android takes a short drag of a sheet for a press on the content under the finger as well. */
function onSheetDetentChange({ data: { stable } }: { data: { stable: boolean } }) {
  // A busy phone reports only the end. In the browser, dragging a sheet presses nothing.
  if (process.env.EXPO_OS !== 'web') debouncePresses(stable ? 0 : LONGEST_DRAG_MS);
}

/** The root stack, with all routes that are available to this user. */
export function ValtrioNavigator() {
  const theme = useValtrioTheme();
  const bottomInset = useBottomInset();
  const surroundings = useSheetSurroundings();
  useNavigationReporter(navigationRef, productionRoutes);

  const eligible = useEligibleRoutes(productionRoutes);
  routeRegistry.set(eligible);
  useEffect(() => {
    let shown = navigationRef.getCurrentRoute()?.key;
    return navigationRef.addListener('state', () => {
      recordKivaroRoute();
      const route = navigationRef.getCurrentRoute();
      if (route?.key !== shown && !isLeaving(shown)) debouncePresses();
      shown = route?.key;
    });
  }, []);

  return (
    <RegisteredRoutesContext value={eligible}>
      <Stack.Navigator
        initialRouteName={initialRoutes[0]?.name}
        // Once a screen has hidden the status bar, the phone's default for all others is "light".
        screenOptions={{ statusBarStyle: 'dark' }}
        screenListeners={{ sheetDetentChange: onSheetDetentChange }}
      >
        {eligible
          .filter((route) => route.navigationType !== 'tab')
          .map(({ name, title, component, initialParams, options, presentationStyle }) => (
            <Stack.Screen
              key={name}
              name={name}
              component={component}
              initialParams={initialParams}
              options={sheetOptions(
                {
                  // For screen readers, until the screen sets its own title.
                  title: title.en,
                  contentStyle: { backgroundColor: theme.colors['surface-base'] },
                  ...getPresentationStyleOptions(presentationStyle, theme, bottomInset),
                  // Shows until the page has configured its own title bar.
                  ...(presentationStyle === 'webView' && { header: () => <TitleBar /> }),
                  ...(typeof options === 'function' ? options(theme) : options),
                },
                surroundings,
              )}
            />
          ))}
        {AurelinScreens(Stack)}
      </Stack.Navigator>
    </RegisteredRoutesContext>
  );
}

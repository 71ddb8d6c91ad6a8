import { AurelinScreens } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { settle } from '@ledgora/platform';
import { createStack } from '@ledgora/platform/stack';
import { useEffect } from 'react';
import { useBottomInset } from '#components/screen-state';
import { TitleBar } from '#components/title-bar';
import {
  getPresentationStyleOptions,
  hasRestedFor,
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

/** The root stack: every screen that this person may open, by its name. */
export function ValtrioNavigator() {
  const theme = useValtrioTheme();
  const bottomInset = useBottomInset();
  useNavigationReporter(navigationRef, productionRoutes);

  const eligible = useEligibleRoutes(productionRoutes);
  routeRegistry.set(eligible);
  useEffect(() => {
    let shown = navigationRef.getCurrentRoute()?.key;
    return navigationRef.addListener('state', () => {
      recordKivaroRoute();
      const route = navigationRef.getCurrentRoute();
      if (route?.key !== shown && !hasRestedFor(shown)) settle();
      shown = route?.key;
    });
  }, []);

  return (
    <RegisteredRoutesContext value={eligible}>
      <Stack.Navigator initialRouteName={initialRoutes[0]?.name}>
        {eligible
          .filter((route) => route.navigationType !== 'tab')
          .map(({ name, title, component, initialParams, options, presentationStyle }) => (
            <Stack.Screen
              key={name}
              name={name}
              component={component}
              initialParams={initialParams}
              options={{
                // What screen readers call it, until it names itself.
                title: title.en,
                contentStyle: { backgroundColor: theme.colors['surface-base'] },
                ...getPresentationStyleOptions(presentationStyle, theme, bottomInset),
                // This bar stands there until the page has said what belongs there.
                ...(presentationStyle === 'webView' && { header: () => <TitleBar /> }),
                ...(typeof options === 'function' ? options(theme) : options),
              }}
            />
          ))}
        {AurelinScreens(Stack)}
      </Stack.Navigator>
    </RegisteredRoutesContext>
  );
}

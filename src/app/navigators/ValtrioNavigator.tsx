import { Suspense } from 'react';
import { useNavigationReporter } from '#app/observability';
import { createStack } from './create-stack';
import { navigationRef } from './navigationRef';
import { productionRoutes } from './productionRoutes.generated';

const Stack = createStack();

/** The root stack: every screen of the app by its name. */
export const ValtrioNavigator = () => {
  useNavigationReporter(navigationRef, productionRoutes);
  return (
    <Stack.Navigator
      initialRouteName={productionRoutes.find((route) => route.initialRoute)?.name}
      screenOptions={{ headerShown: false }}
      screenLayout={({ children }) => <Suspense fallback={null}>{children}</Suspense>}
    >
      {productionRoutes.map(({ name, component, initialParams }) => (
        <Stack.Screen key={name} name={name} component={component} initialParams={initialParams} />
      ))}
    </Stack.Navigator>
  );
};

import { Suspense } from 'react';
import { createStack } from './create-stack';
import { productionRoutes } from './productionRoutes.generated';

const Stack = createStack();

/** The root stack: every screen of the app by its name. */
export const ValtrioNavigator = () => (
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

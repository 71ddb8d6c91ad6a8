import { NavigationContainer } from '@react-navigation/native';
import { Suspense } from 'react';
import { GestureHandlerRootView } from 'react-native-gesture-handler';
import { createStack } from './navigators/create-stack';
import { productionRoutes } from './navigators/productionRoutes.generated';

const Stack = createStack();

export function App() {
  return (
    <GestureHandlerRootView style={{ flex: 1 }}>
      <NavigationContainer>
        <Stack.Navigator
          screenOptions={{ headerShown: false }}
          screenLayout={({ children }) => <Suspense fallback={null}>{children}</Suspense>}
        >
          {productionRoutes.map(({ name, component }) => (
            <Stack.Screen key={name} name={name} component={component} />
          ))}
        </Stack.Navigator>
      </NavigationContainer>
    </GestureHandlerRootView>
  );
}

import { createStack } from '@ledgora/platform/stack';
import { WalletScreen } from './WalletScreen';

const Stack = createStack();

/** The wallet, and what opens within its tab. */
export const WalletNavigator = () => (
  <Stack.Navigator screenOptions={{ headerShown: false }}>
    <Stack.Screen name="WalletHome" component={WalletScreen} />
  </Stack.Navigator>
);

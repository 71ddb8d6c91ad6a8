import { createStack } from '@ledgora/platform/stack';
import { type NavigationProp, useNavigation } from '@react-navigation/native';
import type { NativeStackScreenProps } from '@react-navigation/native-stack';
import { createContext, useContext } from 'react';
import type { RouteParams } from '#core/navigation';
import { FundaraScreen, LineOfCreditScreen } from '#screens/lending';
import { WalletScreen } from './WalletScreen';
import type { WalletStackParams } from './walletStack';

const Stack = createStack<WalletStackParams>();

/** The navigation of the tab, which opens pages above the tabs. */
const RootNavigationContext = createContext<NavigationProp<RouteParams> | null>(null);

function useRootNavigation(screen: string) {
  const navigation = useContext(RootNavigationContext);
  if (!navigation) throw new Error(`${screen} requires root navigation.`);
  return navigation;
}

/** The wallet's stack: its home page and the pages that open within the tab. */
export const WalletNavigator = () => (
  <RootNavigationContext value={useNavigation()}>
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="WalletHome" component={WalletScreen} />
      <Stack.Screen name="Fundara" component={Fundara} />
      <Stack.Screen name="FundaraLineBalance" component={FundaraLineBalance} />
    </Stack.Navigator>
  </RootNavigationContext>
);

function Fundara({ navigation, route }: NativeStackScreenProps<WalletStackParams, 'Fundara'>) {
  const root = useRootNavigation('Fundara screen');
  return (
    <FundaraScreen
      account={route.params.account}
      onBack={navigation.goBack}
      onOpenLineBalance={() => navigation.navigate('FundaraLineBalance')}
      onOpenFundaraWithdraw={() => root.navigate('FundaraWithdraw')}
    />
  );
}

function FundaraLineBalance({
  navigation,
}: NativeStackScreenProps<WalletStackParams, 'FundaraLineBalance'>) {
  const root = useRootNavigation('Fundara Line balance');
  return <LineOfCreditScreen navigation={root} onBack={navigation.goBack} />;
}

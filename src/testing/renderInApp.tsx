import { createService, type Service, samplePassword } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { createStack } from '@ledgora/platform/stack';
import { render, screen } from '@testing-library/react-native';
import { type ReactElement, type ReactNode, useEffect, useState } from 'react';
import { View } from 'react-native';
import { useIdentityContext } from '#core/account';
import type { BusinessPublicUuid } from '#core/business';
import { useSwitchSelectedBusiness } from '#screens/destinations';
import { AppProviders } from '../app/providers/tree';

interface AppOptions {
  /** One of the sample people; nobody when it is null. */
  as?: 'owner' | 'solo' | 'guest' | null;
  /** A business of theirs to work on. */
  business?: string;
  /** Changes what happens to the person before the screen opens. */
  prepare?(service: Service): void;
}

const Stack = createStack();

/**
 * Draws a screen as the app does: with all providers, somebody signed in and a business chosen,
 * against the local service. Comes back once the screen stands.
 */
export async function renderInApp(element: ReactElement, options: AppOptions = {}) {
  const { as = 'owner', prepare } = options;
  const service = createService();
  deviceSimulator.reset();
  deviceSimulator.network.connect(service.fetch);
  const email = as && `${as}@harbor.example`;
  if (email) deviceSimulator.login.set({ email, password: samplePassword });
  prepare?.(service);

  const person = email ? service.world.person(email) : undefined;
  const businesses = person ? service.world.bank.businessesOf(person) : [];
  const business =
    businesses.find(({ name }) => name === options.business) ?? (person && businesses[0]);
  const choice = business && {
    businessId: business.publicUuid as BusinessPublicUuid,
    businessName: business.name,
    shopDomain: business.connections.find(({ type }) => type === 'shop')?.domain ?? '',
  };

  const view = render(
    <AppProviders>
      <SignedIn isAsked={!!email} choice={choice}>
        <Stack.Navigator screenOptions={{ headerShown: false }}>
          <Stack.Screen name="Screen">{() => element}</Stack.Screen>
        </Stack.Navigator>
      </SignedIn>
    </AppProviders>,
  );
  await screen.findByTestId('app-stands', undefined, { timeout: 4000 });
  return { ...view, service };
}

interface SignedInProps {
  isAsked: boolean;
  choice?: { businessId: BusinessPublicUuid; businessName: string; shopDomain: string };
  children: ReactNode;
}

function SignedIn({ isAsked, choice, children }: SignedInProps) {
  const { identityClient, account, setAccount, setSessionId } = useIdentityContext();
  const { activeShop, switchToShopDomain } = useSwitchSelectedBusiness('renderInApp');
  const [startLogin] = useState(() => async () => {
    setSessionId('test-session');
    setAccount(await identityClient.login({ signUpEnabled: false }));
  });
  useEffect(() => {
    if (isAsked) void startLogin();
  }, [isAsked, startLogin]);

  const needsBusiness = !!account && !!choice && !activeShop;
  // biome-ignore lint/correctness/useExhaustiveDependencies: chosen once, when somebody is signed in
  useEffect(() => {
    if (needsBusiness) void switchToShopDomain(choice.shopDomain, { ...choice, persist: false });
  }, [needsBusiness]);

  const isReady = (!isAsked || !!account) && (!choice || !!activeShop);
  return isReady ? (
    <View testID="app-stands" style={{ flex: 1 }}>
      {children}
    </View>
  ) : null;
}

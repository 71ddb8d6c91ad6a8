import { useTracking } from '@ledgora/design-kit';
import { createService } from '@ledgora/local-service';
import { debugStore } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { NavigationContainer, type NavigationProp, useNavigation } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useSetAtom } from 'jotai';
import { type PropsWithChildren, useState } from 'react';
import { Pressable, Text } from 'react-native';
import { type IdentityContextValue, VendrixIdentityContext } from '#core/account';
import {
  type BankBusinessId,
  BusinessContextProvider,
  learnState,
  useCurrentWorkplace,
} from '#core/business';
import { navigationRef, type RouteRecord } from '#core/navigation';
import { JorvEventContextSync, JorvProvider } from '#core/reports';
import { initializeObservability } from './initializeObservability';
import { JorvInteractionTrackingProvider } from './JorvInteractionTrackingProvider';
import { useNavigationReporter } from './useNavigationReporter';

const service = createService();
const at = async (host: string) =>
  (await service.fetch(new Request(`http://${host}.ledgora.localhost/`))).json();

beforeAll(() => {
  deviceSimulator.network.connect(service.fetch);
  initializeObservability();
});

const routes = [
  {
    name: 'Recipient',
    path: 'recipients/:recipientId',
    params: [{ name: 'tab', type: 'id', description: '' }],
  },
] as unknown as RouteRecord[];

const Stack = createNativeStackNavigator();

function Recipients() {
  const navigation = useNavigation<NavigationProp<Record<string, object>>>();
  const { trackOnPress } = useTracking({
    onPress: { componentType: 'ListItem', interactionType: 'Press' },
  });
  const workplace = useCurrentWorkplace();
  const learn = useSetAtom(learnState);
  return (
    <Pressable
      onPress={() => {
        trackOnPress({ trackingName: 'RecipientRow', trackingContext: { componentValue: 'ach' } });
        learn(workplace(), {
          scope: { data: { shopId: '12', businessId: '34' as BankBusinessId } },
        });
        const address = { street: '1 Harbor Road' };
        navigation.navigate('Recipient', { recipientId: '7', tab: 2, name: 'Theo', address });
      }}
    >
      <Text>Theo</Text>
    </Pressable>
  );
}

function Navigator() {
  useNavigationReporter(navigationRef, routes);
  return (
    <Stack.Navigator>
      <Stack.Screen name="Recipients" component={Recipients} />
      <Stack.Screen name="Recipient">{() => <Text>Details</Text>}</Stack.Screen>
    </Stack.Navigator>
  );
}

function SignedIn({ children }: PropsWithChildren) {
  const [sessionId, setSessionId] = useState<string | undefined>('session');
  const identity = {
    account: { userInfo: { sub: 'mara' } },
    sessionId,
    setSessionId,
  } as unknown as IdentityContextValue;
  return <VendrixIdentityContext value={identity}>{children}</VendrixIdentityContext>;
}

test('screens and presses are reported to the log, the breadcrumbs and the event pipeline', async () => {
  render(
    <JorvProvider>
      <JorvInteractionTrackingProvider>
        <NavigationContainer ref={navigationRef}>
          <BusinessContextProvider>
            <SignedIn>
              <JorvEventContextSync />
              <Navigator />
            </SignedIn>
          </BusinessContextProvider>
        </NavigationContainer>
      </JorvInteractionTrackingProvider>
    </JorvProvider>,
  );
  fireEvent.press(await screen.findByText('Theo'));
  await screen.findByText('Details');
  await waitFor(async () => expect(await at('events')).toHaveLength(4));

  const events = await at('events');
  const [first, press] = events;
  expect(first).toMatchObject({
    schema_id: 'jorv_mobile_screen_view/2.1',
    payload: {
      screen_name: 'Recipients',
      identity_id: 'mara',
      session_token: 'session',
      application: 'Ledgora Mobile',
      commerce_object_ids: [],
      viewport_width: 412,
    },
    headers: {
      'user-agent': 'Vendrix Banking/1.0.0/Android/15/Ledgora/Simulated phone',
      'x-velotrax-edge-device-install-id': expect.stringMatching(/^[\da-f-]{36}$/),
    },
  });
  expect(press).toMatchObject({
    schema_id: 'jorv_mobile_interaction/2.0',
    payload: {
      page_view_token: first.payload.page_view_token,
      interaction_element_name: 'RecipientRow',
      interaction_type: 'Press',
      component_type: 'ListItem',
      component_value: 'ach',
    },
  });
  expect(events[3]).toMatchObject({
    schema_id: 'ledgora_mobile_screen_view/1.1',
    payload: { screen_name: 'Recipient', shop_id: 12, business_id: '34', platform: 'Android' },
  });

  const params = { recipientId: '7', tab: 2 };
  const message = 'Navigation: Recipients → Recipient';
  const shown = debugStore.events.value[0] as { description: string; data: { metadata: object } };
  const left = deviceSimulator.crashReporter.breadcrumbs.at(-1);
  expect([shown.description, left?.message]).toEqual([message, message]);
  // No other parameters: those of this page include a recipient's name and address.
  expect(shown.data.metadata).toEqual({ params });
  expect(left?.metadata).toMatchObject({ tag: 'useNavigationReporter', level: 'INFO' });
  expect(left?.metadata?.params).toEqual(params);
});

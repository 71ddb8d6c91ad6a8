import { ApolloClient, ApolloLink, InMemoryCache } from '@apollo/client';
import { KitTestRoot } from '@ledgora/design-kit/testing';
import { deviceSimulator } from '@ledgora/platform';
import { NavigationContainer, useNavigation } from '@react-navigation/native';
import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Text } from 'react-native';
import { BankingApolloClientProvider } from '#api';
import { ScreenStateProvider } from '#components/screen-state';
import { ToastProvider } from '#components/toasts';
import { useActiveShop } from '#core/business';
import { navigationRef, useResultNavigation } from '#core/navigation';
import { CardKind, CardStatus } from '#core/schema';
import { CardAccessBanner, useCardPressNavigation, useOrderPhysicalCard } from '.';

const updated = jest.fn();

function Home() {
  const press = useCardPressNavigation();
  const order = useOrderPhysicalCard({
    bankAccountId: '3',
    cardHolder: { id: '5', name: 'Amara', latestShippingAddress: null },
    onUpdate: updated,
  });
  const { switchActiveShop } = useActiveShop();
  const card = (kind: CardKind, status: CardStatus) => (
    <Text onPress={() => press({ id: '7', kind, status })}>{`${status} ${kind}`}</Text>
  );
  return (
    <>
      <Text onPress={() => switchActiveShop({ shopDomain: 'harbor.shops.example' })}>a shop</Text>
      {card(CardKind.Physical, CardStatus.Locked)}
      {card(CardKind.Physical, CardStatus.Inactive)}
      {card(CardKind.Virtual, CardStatus.Inactive)}
      <Text onPress={order}>order</Text>
    </>
  );
}

/** The pages that answer, with an answer for each press. */
function Answers() {
  const { goBackWithResult } = useResultNavigation<'ActivateCardSheet' | 'OrderCard'>();
  const navigation = useNavigation();
  return (
    <>
      <Text onPress={() => goBackWithResult({ action: 'activate' })}>go on</Text>
      <Text onPress={() => goBackWithResult({ action: 'update', card: {} as never })}>ordered</Text>
      <Text onPress={() => navigation.goBack()}>close</Text>
    </>
  );
}

const Stack = createNativeStackNavigator();
const open = async (home = <Home />) => {
  deviceSimulator.reset();
  const bank = new ApolloClient({ cache: new InMemoryCache(), link: ApolloLink.empty() });
  await render(
    <KitTestRoot>
      <ScreenStateProvider>
        <ToastProvider>
          <NavigationContainer ref={navigationRef as never}>
            <Stack.Navigator>
              <Stack.Screen name="Home">
                {() => (
                  <BankingApolloClientProvider client={bank}>{home}</BankingApolloClientProvider>
                )}
              </Stack.Screen>
              <Stack.Screen name="ActivateCardSheet" component={Answers} />
              <Stack.Screen name="OrderCard" component={Answers} />
              <Stack.Screen name="ActivateCard">{() => null}</Stack.Screen>
              <Stack.Screen name="Card">{() => null}</Stack.Screen>
              <Stack.Screen name="PendingCardDeactivation">{() => null}</Stack.Screen>
            </Stack.Navigator>
          </NavigationContainer>
        </ToastProvider>
      </ScreenStateProvider>
    </KitTestRoot>,
  );
};
const press = async (text: string | RegExp) => fireEvent.press(await screen.findByText(text));
const page = () => navigationRef.getCurrentRoute();

test('a card opens its page, unless it has to be activated first', async () => {
  await open();
  await press('locked physical');
  expect(page()).toMatchObject({ name: 'Card', params: { cardId: '7' } });
});

test('a new physical card is activated in the app', async () => {
  await open();
  await press('inactive physical');
  await press('close');
  await press('inactive physical');
  await press('go on');
  await waitFor(() => expect(page()).toMatchObject({ name: 'ActivateCard' }));
});

test('a new virtual card is activated on the web pages of its shop', async () => {
  await open();
  await press('a shop');
  await press('inactive virtual');
  await press('go on');
  const address = /^https:\/\/admin\.[^/]+\/store\/harbor\/finance\/cards\/7\/activate$/;
  await waitFor(() =>
    expect(deviceSimulator.links.opened.get()).toEqual([expect.stringMatching(address)]),
  );
});

test('an ordered card is shown at once, and an order needs no known address', async () => {
  await open();
  await press('order');
  expect(page()?.params).toEqual({
    cardHolderId: '5',
    cardHolderName: 'Amara',
    bankAccountId: '3',
  });
  await press('close');
  await press('order');
  expect(updated).not.toHaveBeenCalled();
  await press('ordered');
  await waitFor(() => expect(updated).toHaveBeenCalledTimes(1));
});

test('cards that will stop working say so until their last day is over', async () => {
  const today = new Date();
  const day = (ahead: number) =>
    new Date(today.getFullYear(), today.getMonth(), today.getDate() + ahead)
      .toLocaleDateString('sv')
      .slice(0, 10);
  await open(
    <>
      <CardAccessBanner willBeDeactivatedAtDueToInactivity={day(-1)} />
      <CardAccessBanner willBeDeactivatedAtDueToInactivity="some day" />
      <CardAccessBanner willBeDeactivatedAtDueToInactivity={day(0)} />
      <CardAccessBanner willBeDeactivatedAtDueToInactivity={day(1)} cardsDisabled />
    </>,
  );
  expect(screen.getAllByText(/^Due to inactivity/)).toHaveLength(2);
  screen.getByText(/has been deactivated/);
  await press(/will be deactivated on/);
  const deactivationDate = today.toLocaleDateString('en', { dateStyle: 'long' });
  expect(page()).toMatchObject({ name: 'PendingCardDeactivation', params: { deactivationDate } });
});

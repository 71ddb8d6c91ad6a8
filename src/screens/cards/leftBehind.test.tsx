import { deviceSimulator } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef, type RouteParams } from '#core/navigation';
import { openInApp } from '#testing';

/** Doesn't wait for the bank's answer, which the test holds back. */
const press = async (name: string) =>
  void fireEvent.press(await screen.findByRole('button', { name }));
async function enter(digits: string) {
  for (const digit of digits) await fireEvent.press(await screen.findByLabelText(digit));
  await press('Continue');
}
async function choosePin() {
  await screen.findByText(/^(Choose|Enter) a/);
  await enter('5937');
  await screen.findByText(/^Re-enter your PIN/);
  await enter('5937');
}
async function activate() {
  await enter('4417');
  await choosePin();
}

const addToWallet = () => press('Add to Google Wallet');

/** Opens a notification about another business. */
async function switchBusiness() {
  await act(async () =>
    deviceSimulator.push.open({
      data: {
        type: 'low_balance',
        shopDomain: 'harbor-roastery.shops.ledgora.localhost',
        businessId: 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c',
      },
    }),
  );
  await screen.findByLabelText('Your balance is $0.00');
}
async function logInAsAnotherUser() {
  await act(async () => navigationRef.dispatch(CommonActions.navigate('Settings')));
  await fireEvent.press(await screen.findByText('Log out'));
  await fireEvent.press((await screen.findAllByText('Log out')).at(-1) as never);
  deviceSimulator.login.set({ email: 'solo@harbor.example', password: 'ledgora' });
  await fireEvent.press(await screen.findByText('Log in with Vendrix'));
  await screen.findByLabelText(/^Your balance is/);
}

const physical = { cardId: '8841207' };
const virtual = { cardId: '8841936' };
const order = {
  cardHolderId: '5108',
  cardHolderName: 'Mara Lindqvist',
  bankAccountId: '7242025',
  shippingAddress: {
    address1: '214 Commercial Street',
    city: 'Portland',
    province: 'ME',
    zip: '04101',
    country: 'US',
  },
};

/** How the bank answers the request that was held back. */
type Answer = 'success' | 'failure';
type Leave = () => Promise<void>;

test.each<[string, Answer, Leave, keyof RouteParams, object, () => unknown]>([
  ['BankingLockCard', 'success', logInAsAnotherUser, 'Card', physical, () => press('Lock')],
  ['BankingLockCard', 'failure', logInAsAnotherUser, 'Card', physical, () => press('Lock')],
  ['/v1/keys', 'success', logInAsAnotherUser, 'ResetPin', physical, choosePin],
  ['BankingSetPin', 'failure', logInAsAnotherUser, 'ResetPin', physical, choosePin],
  ['SetCardPinAndActivate', 'failure', logInAsAnotherUser, 'ActivateCard', physical, activate],
  ['OrderCard', 'failure', logInAsAnotherUser, 'OrderCard', order, () => press('Ship card')],
  ['EphemeralKey', 'success', logInAsAnotherUser, 'Card', physical, addToWallet],
  ['EphemeralKey', 'failure', switchBusiness, 'Card', physical, addToWallet],
  ['ValidateCardLast4', 'failure', switchBusiness, 'ActivateCard', physical, () => enter('4417')],
  ['CardDetailsEncryptedKey', 'failure', switchBusiness, 'CardDetails', virtual, () => {}],
])('%s: after a logout or a switch of the business, a late %s has no effect', async (...one) => {
  const [awaited, answer, leave, page, params, begin] = one;
  const sent: string[] = [];
  let letGo = () => {};
  const free = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  let isHeld = false;
  await openInApp(page, params as never, {
    business: 'Harbor Coffee',
    prepare: ({ service }) =>
      deviceSimulator.network.connect(async (request) => {
        if (request.url.includes('graphql')) sent.push(await request.clone().text());
        if (isHeld || !request.url.includes(awaited)) return service.fetch(request);
        isHeld = true;
        const given = await service.fetch(request);
        await free;
        return answer === 'success' ? given : Response.json({}, { status: 500 });
      }),
  });
  await begin();
  await waitFor(() => expect(isHeld).toBe(true));
  deviceSimulator.announcements.set([]);
  await leave();

  sent.length = 0;
  letGo();
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  // Toasts are announced by screen readers, so this covers them, too.
  expect(deviceSimulator.announcements.get()).toEqual([]);
  expect(screen.queryAllByText(/again/)).toHaveLength(0);
  expect(sent.filter((text) => /8841207|8841936|5108/.test(text))).toEqual([]);
  expect(deviceSimulator.walletCards.get()).toEqual([]);
});

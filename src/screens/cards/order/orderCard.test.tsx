import type { Service } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { signOutTasks } from '#core/account';
import { navigationRef } from '#core/navigation';
import { isNavigationBlocked } from '#core/submission';
import {
  businessOf,
  changeAnswers,
  holdRequests,
  openInApp,
  press,
  tapTwiceSlowly,
  typeAndSave,
} from '#testing';

const order = { cardHolderId: '5108', cardHolderName: 'Mara Lindqvist', bankAccountId: '7242025' };
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
const page = () => navigationRef.getCurrentRoute()?.name;

afterEach(() => jest.restoreAllMocks());

/** The cards that the bank has ordered but not shipped yet. */
const orderedAt = (service: Service) =>
  businessOf(service).cards.filter(({ delivery }) => delivery?.status === 'pending');

test('one sheet orders one card, to the address that was corrected last', async () => {
  const { service, change } = await openInApp('OrderCard', order);

  await screen.findByText('Shipping address');
  expect(screen.getByRole('button', { name: 'Save' })).toBeDisabled();
  await type('Address', ' 12 Long Wharf');
  await press('Add apartment, unit, suite, etc.');
  await type('Apartment, unit, suite, etc.', 'Unit 4');
  await type('City', 'Portland');
  await type('State', 'me');
  await type('ZIP code', '0410');
  await press('Save');
  await screen.findByText('Enter a valid ZIP code');
  await type('ZIP code, Enter a valid ZIP code', '04101');
  await press('Save');

  // Requests without a clear answer are retried once.
  const faults = [
    'missingPermission',
    'missingPermission',
    'userError',
    'answerLost',
    'answerLost',
  ];
  change({ operations: { OrderCard: faults as never } });
  for (const reason of [/^We couldn't order/, /^We couldn’t do this/]) {
    await press('Ship card');
    await screen.findByText(reason);
    expect(screen.queryByText('Ordering card')).not.toBeOnTheScreen();
    expect(isNavigationBlocked()).toBe(true);
    await press('OK');
    await waitFor(() => expect(screen.queryByText(reason)).not.toBeOnTheScreen());
  }
  // No answer arrives, but the list of cards has the new one.
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service)).toEqual([
    expect.objectContaining({
      delivery: expect.objectContaining({
        address: {
          address1: '12 Long Wharf',
          address2: 'Unit 4',
          city: 'Portland',
          province: 'ME',
          zip: '04101',
          country: 'US',
        },
      }),
    }),
  ]);
});

test('an address that was typed is still there after a tap beside the sheet, until a card is ordered', async () => {
  const { service } = await openInApp('OrderCard', order);
  const openSheet = () =>
    act(async () => navigationRef.dispatch(CommonActions.navigate('OrderCard', order)));
  const closeSheet = () => act(async () => navigationRef.goBack());
  const address = () => screen.findByLabelText('Address');
  await address();
  await type('Address', '12 Long Wharf');
  await type('City', 'Portland');
  await closeSheet();

  await openSheet();
  expect(await address()).toHaveDisplayValue('12 Long Wharf');
  await type('State', 'me');
  await typeAndSave('ZIP code', '04101', 'Save');
  await screen.findByText(/12 Long Wharf, Portland, ME, 04101$/);
  await closeSheet();

  await openSheet();
  await press('Save');
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service)).toHaveLength(1);
  await openSheet();
  expect(await address()).toHaveDisplayValue('');

  await type('Address', '12 Long Wharf');
  await closeSheet();
  await act(() =>
    Promise.all(signOutTasks().map((task) => task.run({ deleteSensitiveData: true }))),
  );
  await openSheet();
  expect(await address()).toHaveDisplayValue('');
});

const shippingAddress = {
  __typename: 'Address' as const,
  address1: '214 Commercial Street',
  address2: null,
  city: 'Portland',
  province: 'ME',
  zip: '04101',
  country: 'US',
};

test('a typing mistake that was corrected doesn’t come back', async () => {
  const { service } = await openInApp('OrderCard', { ...order, shippingAddress });
  await press(/Edit address$/);
  await type('Address', '214 Commercial Street 5');
  await type('Address', '214 Commercial Street');
  await press('Save');
  await press(/Edit address$/);
  expect(screen.getByLabelText('Address')).toHaveDisplayValue('214 Commercial Street');
  await press('Save');
  await press('Ship card');
  await waitFor(() => expect(orderedAt(service)).toHaveLength(1));
});

test('a slow second tap on "Save" orders nothing', async () => {
  const { service } = await openInApp('OrderCard', { ...order, shippingAddress });
  await press(/Edit address$/);
  await type('Address', '12 Long Wharf');
  const ship = await tapTwiceSlowly('Save', 'Ship card');
  expect(orderedAt(service)).toEqual([]);
  await ship();
  await waitFor(() => expect(orderedAt(service)).toHaveLength(1));
});

const openAgain = (address: object = shippingAddress) =>
  act(async () =>
    navigationRef.dispatch(
      CommonActions.navigate('OrderCard', { ...order, shippingAddress: address }),
    ),
  );
/** Orders a card, dismisses the failure, and closes the sheet. */
async function orderInVain() {
  await press('Ship card');
  await screen.findByText(/^We couldn't order/);
  await press('OK');
  await waitFor(() => expect(screen.queryByText(/^We couldn't order/)).not.toBeOnTheScreen());
  await press('Close');
  await waitFor(() => expect(page()).toBe('Now'));
}
const HOUR_MS = 60 * 60 * 1000;

test.each([
  ['two hours later', 2 * HOUR_MS, {}, undefined],
  [
    'at once, to another address',
    0,
    { address1: '12 Long Wharf' },
    'Ships to 214 Commercial Street, Portland, ME, 04101',
  ],
])(
  'a user whose order got no answer and who orders again %s gets one card',
  async (_when, later, correction, message) => {
    const { service } = await openInApp(
      'OrderCard',
      { ...order, shippingAddress },
      {
        prepare: ({ change }) =>
          change({
            operations: { OrderCard: ['answerLost', 'answerLost'], GetOrderedCards: ['ok', 'cut'] },
          }),
      },
    );
    await orderInVain();
    const now = Date.now();
    jest.spyOn(Date, 'now').mockImplementation(() => now + later);

    await openAgain({ ...shippingAddress, ...correction });
    await press('Ship card');
    await waitFor(() => expect(page()).toBe('Now'));
    if (message) await screen.findByText(message);
    else expect(screen.queryByText(/^Ships to .* 04101$/)).not.toBeOnTheScreen();
    expect(orderedAt(service)).toHaveLength(1);
    // Links and switches of the business wait until the message has disappeared.
    await waitFor(() => expect(isNavigationBlocked()).toBe(false));
  },
);

test.each([
  ['is on its way already', 0, 'ok'],
  ['was ordered days ago', 3, 'cut'],
] as const)(
  'a card that %s is not mistaken for a new order that failed',
  async (_which, daysAgo, list) => {
    const { service, change } = await openInApp('OrderCard', { ...order, shippingAddress });
    await press('Ship card');
    await waitFor(() => expect(page()).toBe('Now'));

    // The order counts as seen after a second. From then on, another order means another card.
    await act(() => new Promise((resolve) => setTimeout(resolve, 1100)));

    let hasLookedAround = false;
    deviceSimulator.network.connect((request) =>
      service.fetch(request).finally(() => {
        hasLookedAround ||= request.url.includes('GetOrderedCards');
      }),
    );
    for (const card of orderedAt(service))
      card.createdAt.setTime(Date.now() - daysAgo * 24 * HOUR_MS);
    change({ operations: { OrderCard: ['cut', 'cut'], GetOrderedCards: [list] } });
    await openAgain();
    await waitFor(() => expect(hasLookedAround).toBe(true));
    await orderInVain();
    expect(orderedAt(service)).toHaveLength(1);
  },
);

test.each([
  ['closes the sheet before the answer', true],
  ['orders on a page that doesn’t reload the others', false],
])('a user who %s, and then orders again, gets one card', async (_who, isEarly) => {
  const { service } = await openInApp('OrderCard', {
    ...order,
    shippingAddress,
    refetchOnSuccess: false,
  });
  const { letGo } = holdRequests(service, 'operation=OrderCard');
  // Not awaited: the press ends only with the bank's answer.
  void press('Ship card');
  if (isEarly) {
    await screen.findByText('Ordering card');
    await press('Close');
    await waitFor(() => expect(page()).toBe('Now'));
  }
  letGo();
  await waitFor(() => expect(orderedAt(service)).toHaveLength(1));
  if (isEarly) await screen.findByText('Ships to 214 Commercial Street, Portland, ME, 04101');
  await waitFor(() => expect(isNavigationBlocked()).toBe(false));
  expect(page()).toBe('Now');

  await openAgain();
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service)).toHaveLength(1);
});

const openAccount = async () => {
  const opened = await openInApp('Account', { bankAccountId: order.bankAccountId });
  await screen.findByLabelText(/^The balance is/);
  await openAgain();
  return opened;
};

test.each<[string, string, (answer: any) => unknown]>([
  [
    'the page could not be refreshed',
    'GetNowScreen',
    (answer) => Object.assign(answer, { data: null, errors: [{ message: 'Unavailable' }] }),
  ],
  [
    'the bank could not read the cards',
    'GetAccountV3',
    (answer) => {
      answer.data.business.userCardHolder = null;
      answer.errors = [{ message: 'Unavailable', path: ['business', 'userCardHolder'] }];
    },
  ],
  [
    'the card was not listed yet',
    'GetAccountV3',
    ({ data }) => data.business.userCardHolder.bankingCards.shift(),
  ],
  [
    'the card was still to be made',
    'OrderCard',
    ({ data }) => Object.assign(data.createCard, { card: null }),
  ],
])('a user who orders again because %s gets one card', async (_why, operation, alter) => {
  const { service } = await openAccount();
  changeAnswers(service, operation, alter);
  await press('Ship card');
  await screen.findByText('Ships to 214 Commercial Street, Portland, ME, 04101');
  await waitFor(() => expect(isNavigationBlocked()).toBe(false));

  await openAgain();
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Account'));
  expect(orderedAt(service)).toHaveLength(1);
});

test('a card that was cancelled can be ordered again while the bank can’t read something else', async () => {
  const { service, change } = await openAccount();
  change({ operations: { GetAccountV3: 'partialData' } });
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Account'));
  // The order counts as seen after a second.
  await act(() => new Promise((resolve) => setTimeout(resolve, 1100)));
  for (const card of orderedAt(service)) card.status = 'canceled';

  await openAgain();
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Account'));
  expect(orderedAt(service).map(({ status }) => status)).toEqual(['inactive', 'canceled']);
});

test.each([
  ['was cancelled can be ordered again', []],
  ['is being replaced is not ordered again', ['inactive']],
  ['was replaced by one that was cancelled, too, can be ordered again', ['canceled']],
] as const)('a card that %s on a page that has not been reloaded', async (_what, replacements) => {
  const { service } = await openInApp('OrderCard', {
    ...order,
    shippingAddress,
    refetchOnSuccess: false,
  });
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  for (const card of orderedAt(service)) {
    card.status = 'canceled';
    for (const status of replacements)
      businessOf(service).cards.unshift({ ...card, id: 'next', status, replacementForId: card.id });
  }

  await openAgain();
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service).filter(({ status }) => status !== 'canceled')).toHaveLength(1);
});

test('a failed order is reported even if the sheet was closed', async () => {
  const { service } = await openInApp('OrderCard', { ...order, shippingAddress });
  let fail = () => {};
  const failure = new Promise<void>((resolve) => {
    fail = resolve;
  });
  deviceSimulator.network.connect(async (request) => {
    if (!request.url.includes('OrderCard')) return service.fetch(request);
    await failure;
    return Response.json({}, { status: 500 });
  });
  // Not awaited: the press ends only with the bank's answer.
  void press('Ship card');
  await screen.findByText('Ordering card');
  await press('Close');
  await waitFor(() => expect(page()).toBe('Now'));
  fail();
  await screen.findByText(/^We couldn't order your physical card/);
});

test('a link opens only after the user has read that the card is ordered', async () => {
  const { change } = await openInApp('OrderCard', { ...order, shippingAddress });
  change({ operations: { OrderCard: 'slow' } });
  // Not awaited: the press ends only with the bank's answer.
  void press('Ship card');
  await screen.findByText('Ordering card');
  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://timeline'));
  await screen.findByText('Ships to 214 Commercial Street, Portland, ME, 04101');
  expect(page()).toBe('Now');
  await waitFor(() => expect(page()).toBe('Timeline'));
});

test('the address known to the bank can be used unchanged', async () => {
  const address = { ...shippingAddress, address2: 'Unit 4' };
  await openInApp('OrderCard', { ...order, shippingAddress: address });
  await press(/214 Commercial Street, Unit 4, Portland, ME, 04101\. Edit/);
  expect(screen.getByLabelText('Apartment, unit, suite, etc.')).toHaveDisplayValue('Unit 4');
  await act(async () => deviceSimulator.backButton.press());
  await press(/214 Commercial Street, Unit 4, Portland, ME, 04101\. Edit/);
  await press('Save');
  await screen.findByText(/214 Commercial Street, Unit 4, Portland, ME, 04101$/);
  await press('Close');
  await waitFor(() => expect(page()).toBe('Now'));
  await openAgain(address);
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  // The page shows it; screen readers have to say it.
  expect(deviceSimulator.announcements.get()).toEqual(['Your physical card is ordered']);
});

test('ordering a card requires two-step authentication', async () => {
  await openInApp('OrderCard', { ...order, shippingAddress }, { as: 'solo' });
  await press('Ship card');
  await screen.findByText('Set up two-step authentication');
  expect(page()).toBe('OrderCard');
});

test('a user who orders three times over a bad connection, the last time two hours later, gets one card', async () => {
  const { service, change } = await openInApp(
    'OrderCard',
    { ...order, shippingAddress },
    {
      prepare: ({ change }) =>
        change({
          operations: {
            OrderCard: ['cut', 'cut', 'answerLost', 'answerLost'],
            // When the sheet opens, after the first press, before the second one and after it.
            GetOrderedCards: ['ok', 'ok', 'ok', 'cut'],
          },
        }),
    },
  );
  await press('Ship card');
  await screen.findByText(/^We couldn't order/);
  await press('OK');
  await waitFor(() => expect(screen.queryByText(/^We couldn't order/)).not.toBeOnTheScreen());
  expect(orderedAt(service)).toHaveLength(0);
  await orderInVain();
  expect(orderedAt(service)).toHaveLength(1);

  const now = Date.now();
  jest.spyOn(Date, 'now').mockImplementation(() => now + 2 * HOUR_MS);
  change({ operations: {} });
  await openAgain();
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service)).toHaveLength(1);
});

import type { Service } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { isNavigationBlocked } from '#core/submission';
import { openInApp, tapTwiceSlowly } from '#testing';

const order = { cardHolderId: '5108', cardHolderName: 'Mara Lindqvist', bankAccountId: '7242025' };
const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);
const page = () => navigationRef.getCurrentRoute()?.name;

afterEach(() => jest.restoreAllMocks());

/** The cards that are being made. */
function orderedAt({ world: { bank, people } }: Service) {
  const business = people
    .flatMap((p) => bank.businessesOf(p))
    .find((b) => b.name === 'Harbor Coffee');
  return business?.cards.filter(({ delivery }) => delivery?.status === 'pending');
}

test('one sheet orders one card, to the address as it was corrected last', async () => {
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

  // What gets no clear answer is asked twice.
  const fates = ['missingPermission', 'missingPermission', 'userError', 'answerLost', 'answerLost'];
  change({ operations: { OrderCard: fates as never } });
  for (const reason of [/^We couldn't order/, /^We couldn’t do this/]) {
    await press('Ship card');
    await screen.findByText(reason);
    expect(screen.queryByText('Ordering card')).not.toBeOnTheScreen();
    expect(isNavigationBlocked()).toBe(true);
    await press('OK');
    await waitFor(() => expect(screen.queryByText(reason)).not.toBeOnTheScreen());
  }
  // Nobody answers, but there it is.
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

const shippingAddress = {
  __typename: 'Address' as const,
  address1: '214 Commercial Street',
  address2: null,
  city: 'Portland',
  province: 'ME',
  zip: '04101',
  country: 'US',
};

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
/** Presses, is told that it failed, and closes the sheet. */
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
  'who never heard of their order and orders again %s gets one card',
  async (_when, later, correction, told) => {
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
    if (told) await screen.findByText(told);
    else expect(screen.queryByText(/^Ships to .* 04101$/)).not.toBeOnTheScreen();
    expect(orderedAt(service)).toHaveLength(1);
    // Links and switches wait until the message has gone.
    await waitFor(() => expect(isNavigationBlocked()).toBe(false));
  },
);

test.each([
  ['is on its way already', 0, 'ok'],
  ['was ordered days ago', 3, 'cut'],
] as const)(
  'a card that %s is not taken for another that was never ordered',
  async (_which, daysAgo, list) => {
    const { service, change } = await openInApp('OrderCard', { ...order, shippingAddress });
    await press('Ship card');
    await waitFor(() => expect(page()).toBe('Now'));

    // Once people have seen the card, for which they need a second, the next order is another one.
    await act(() => new Promise((resolve) => setTimeout(resolve, 1100)));

    let hasLookedAround = false;
    deviceSimulator.network.connect((request) =>
      service.fetch(request).finally(() => {
        hasLookedAround ||= request.url.includes('GetOrderedCards');
      }),
    );
    for (const card of orderedAt(service) ?? [])
      card.createdAt.setTime(Date.now() - daysAgo * 24 * HOUR_MS);
    change({ operations: { OrderCard: ['cut', 'cut'], GetOrderedCards: [list] } });
    await openAgain();
    await waitFor(() => expect(hasLookedAround).toBe(true));
    await orderInVain();
    expect(orderedAt(service)).toHaveLength(1);
  },
);

test.each([
  ['who closed the sheet before the answer', true],
  ['who ordered on a page that tells no other', false],
])('%s and orders again gets one card', async (_who, isEarly) => {
  const { service } = await openInApp('OrderCard', {
    ...order,
    shippingAddress,
    refetchOnSuccess: false,
  });
  let letGo = () => {};
  const free = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  deviceSimulator.network.connect(async (request) => {
    if (request.url.includes('OrderCard')) await free;
    return service.fetch(request);
  });
  // Not awaited: it ends with what the press brings about.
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

test('who hears of the order on a page that could not show it, and orders again, gets one card', async () => {
  const { service, change } = await openInApp('OrderCard', { ...order, shippingAddress });
  change({ operations: { GetNowScreen: 500 } });
  await press('Ship card');
  await screen.findByText('Ships to 214 Commercial Street, Portland, ME, 04101');
  await waitFor(() => expect(isNavigationBlocked()).toBe(false));

  change({ operations: {} });
  await openAgain();
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service)).toHaveLength(1);
});

test('who closed the sheet before the order failed hears of it', async () => {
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
  // Not awaited: it ends with what the press brings about.
  void press('Ship card');
  await screen.findByText('Ordering card');
  await press('Close');
  await waitFor(() => expect(page()).toBe('Now'));
  fail();
  await screen.findByText(/^We couldn't order your physical card/);
});

test('who is led away by a link learns first that the card is ordered', async () => {
  const { change } = await openInApp('OrderCard', { ...order, shippingAddress });
  change({ operations: { OrderCard: 'slow' } });
  // Not awaited: it ends with what the press brings about.
  void press('Ship card');
  await screen.findByText('Ordering card');
  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://timeline'));
  await screen.findByText('Ships to 214 Commercial Street, Portland, ME, 04101');
  expect(page()).toBe('Now');
  await waitFor(() => expect(page()).toBe('Timeline'));
});

test('the address that the bank knows is good enough', async () => {
  await openInApp('OrderCard', {
    ...order,
    shippingAddress: { ...shippingAddress, address2: 'Unit 4' },
  });
  await press(/214 Commercial Street, Unit 4, Portland, ME, 04101\. Edit/);
  expect(screen.getByLabelText('Apartment, unit, suite, etc.')).toHaveDisplayValue('Unit 4');
  await press('Save');
  await screen.findByText(/214 Commercial Street, Unit 4, Portland, ME, 04101$/);
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
});

test('who has no two-step authentication is asked for it first', async () => {
  await openInApp('OrderCard', { ...order, shippingAddress }, { as: 'solo' });
  await press('Ship card');
  await screen.findByText('Set up two-step authentication');
  expect(page()).toBe('OrderCard');
});

test('who pressed twice while the network came and went, and orders again two hours later, gets one card', async () => {
  const { service, change } = await openInApp(
    'OrderCard',
    { ...order, shippingAddress },
    {
      prepare: ({ change }) =>
        change({
          operations: {
            OrderCard: ['cut', 'cut', 'answerLost', 'answerLost'],
            // At first sight, after the first press, before the second one and after it.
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

import type { Service } from '@ledgora/local-service';
import { deviceSimulator } from '@ledgora/platform';
import { CommonActions } from '@react-navigation/native';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { isSubmitting } from '#core/submission';
import { openInApp } from '#testing';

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
  for (const reason of [/^We couldn't order/, /^We couldn’t do this/, /^We couldn't order/]) {
    await press('Ship card');
    await screen.findByText(reason);
    await press('OK');
    await waitFor(() => expect(screen.queryByText(reason)).toBeNull());
  }
  // Also after a long break.
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 2 * 60 * 60 * 1000);
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service)).toEqual([
    expect.objectContaining({
      delivery: expect.objectContaining({
        address: {
          address1: '12 Long Wharf',
          address2: null,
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

test('who gives up on an order and tries again later gets one card', async () => {
  const { service, change } = await openInApp('OrderCard', { ...order, shippingAddress });
  const openAgain = () =>
    act(async () =>
      navigationRef.dispatch(CommonActions.navigate('OrderCard', { ...order, shippingAddress })),
    );
  change({ operations: { OrderCard: ['answerLost', 'answerLost', 'userError'] } });
  await press('Ship card');
  await press('OK');
  await press('Close');
  await waitFor(() => expect(page()).toBe('Now'));

  await openAgain();
  await press('Ship card');
  await screen.findByText(/^We couldn’t do this/);
  await press('OK');
  await press('Close');
  await waitFor(() => expect(page()).toBe('Now'));

  await openAgain();
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service)).toHaveLength(1);

  // Another one is another one.
  await openAgain();
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service)).toHaveLength(2);
});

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
  await waitFor(() => expect(isSubmitting()).toBe(false));
  expect(page()).toBe('Now');

  await act(async () =>
    navigationRef.dispatch(CommonActions.navigate('OrderCard', { ...order, shippingAddress })),
  );
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
  expect(orderedAt(service)).toHaveLength(1);
});

test('the address that the bank knows is good enough', async () => {
  await openInApp('OrderCard', { ...order, shippingAddress });
  await screen.findByText(/214 Commercial Street, Portland, ME, 04101$/);
  await press('Ship card');
  await waitFor(() => expect(page()).toBe('Now'));
});

test('who has no two-step authentication is asked for it first', async () => {
  await openInApp('OrderCard', { ...order, shippingAddress }, { as: 'solo' });
  await press('Ship card');
  await screen.findByText('Set up two-step authentication');
  expect(page()).toBe('OrderCard');
});

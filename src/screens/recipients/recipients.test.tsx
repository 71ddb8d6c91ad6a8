import { Observability } from '@ledgora/observability';
import { deviceSimulator, monotonicClock } from '@ledgora/platform';
import { act, fireEvent, screen, userEvent, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import {
  businessOf,
  changeAnswers,
  eventsOf,
  holdTimers,
  openInApp,
  press,
  returnToApp,
  typeAndSave,
} from '#testing';

type Service = Awaited<ReturnType<typeof openInApp>>['service'];

afterEach(() => jest.restoreAllMocks());

/** The business's recipients, as the bank has stored them. */
const recipientsOf = (service: Service) => businessOf(service).recipients;
const newOnes = (service: Service) =>
  recipientsOf(service)
    .filter(({ id }) => !/^93\d\d$/.test(id))
    .map(({ name, methods }) => [
      name,
      ...methods.map(({ kind, accountNumber }) => `${kind} ${accountNumber}`),
    ]);

const type = async (label: string | RegExp, text: string) =>
  fireEvent.changeText(await screen.findByLabelText(label), text);
const page = () => navigationRef.getCurrentRoute()?.name;
/** Triggers an action that is behind a swipe. */
const swipeTo = async (row: string, actionName: string) =>
  fireEvent(await screen.findByLabelText(row), 'accessibilityAction', {
    nativeEvent: { actionName },
  });

async function fillIn() {
  await type('Legal name', ' Ada Pruit ');
  await type('Routing number', '129000020');
  await type('Account number', '20081146');
}
const somethingWrong = 'Something went wrong. Try again.';

test('a recipient is created once, with the latest corrections, even if requests fail and answers get lost', async () => {
  const { service, change } = await openInApp('Recipients');
  await press('Add recipient');
  await fillIn();
  change({
    operations: {
      CreateTransferRecipient: ['answerLost', 'answerLost'],
      CreateTransferDeliveryMethod: ['userError', 'answerLost', 'answerLost'],
      // Reloading the list fails.
      RecipientsScreen: 500,
    },
  });
  await press('Add recipient');
  await screen.findByText(somethingWrong);

  await type('Legal name', 'Ada Pruitt');
  await press('Add recipient');
  await screen.findByText(/^We couldn’t do this/);
  await press('Add recipient');
  await waitFor(() => expect(newOnes(service)).toEqual([['Ada Pruitt', 'US_ACH 20081146']]));
  await waitFor(() => expect(screen.getByRole('button', { name: 'Add recipient' })).toBeEnabled());

  await type('Account number', '20081147');
  await press('Add recipient');
  expect(await screen.findByRole('button', { name: 'Ada Pruitt' })).toBeOnTheScreen();
  expect(newOnes(service)).toEqual([['Ada Pruitt', 'US_ACH 20081147']]);
  // Screen readers say what others see in the list.
  expect(deviceSimulator.announcements.get().at(-1)).toBe('Saved');
});

test('copied bank numbers may be grouped', async () => {
  const { service } = await openInApp('AddRecipient');
  await type('Legal name', 'Ada Pruitt');
  await type('Routing number', ' 1290-0002-0');
  // The phone would cut off what is longer.
  for (const label of ['Routing number', 'Account number'])
    expect(screen.getByLabelText(label).props.maxLength).toBeUndefined();
  await typeAndSave('Account number', '4409 1772 5518 3016 2');
  await waitFor(() =>
    expect(newOnes(service)).toEqual([['Ada Pruitt', 'US_ACH 44091772551830162']]),
  );
});

test('discarding the form deletes a recipient that has no payment method yet', async () => {
  const { service, change } = await openInApp('Recipients');
  await press('Add recipient');
  await fillIn();
  change({ operations: { CreateTransferDeliveryMethod: ['userError'] } });
  await press('Add recipient');
  await screen.findByText(/^We couldn’t do this/);
  expect(newOnes(service)).toEqual([['Ada Pruit']]);

  await press('Close');
  await press('Keep editing');
  expect(screen.getByLabelText('Account number')).toHaveDisplayValue('20081146');
  await press('Close');
  await press('Discard');
  await waitFor(() => expect(page()).toBe('Recipients'));
  expect(newOnes(service)).toEqual([]);
});

const wire = { recipientId: '9301', transferDeliveryMethodId: '9402' };

test.each([
  {
    what: 'a new recipient',
    page: 'AddRecipient',
    params: undefined,
    fill: fillIn,
    last: ['Legal name', 'Ada Pruitt'],
    save: 'Add recipient',
    lost: ['CreateTransferRecipient'],
  },
  {
    what: 'a new payment method',
    page: 'AddPaymentMethod',
    params: { recipientId: '9301' },
    fill: () => type('Routing number', '129000020'),
    last: ['Account number', '20081147'],
    save: 'Add method',
    lost: ['CreateTransferDeliveryMethod'],
  },
  {
    what: 'another account number',
    page: 'EditPaymentMethod',
    params: wire,
    fill: () => screen.findByLabelText('Account number'),
    last: ['Account number', '440917725519'],
    save: 'Save changes',
    // The user sees the failure, and types the former value again.
    restore: () => type('Account number', '440917725518'),
    lost: ['UpdateTransferDeliveryMethod'],
  },
  {
    what: 'another name',
    page: 'EditRecipient',
    params: { recipientId: '9301' },
    fill: () => press('Edit'),
    last: ['Legal name', 'Andina Beans'],
    save: 'Done',
    restore: () => type('Legal name', 'Andina Green Coffee'),
    lost: ['UpdateTransferRecipient', 'EditRecipientScreen'],
  },
] as const)('$what whose answer got lost is undone when the user discards it', async (form) => {
  const { service, change } = await openInApp(form.page, form.params);
  const books = () => JSON.stringify(recipientsOf(service));
  const before = books();
  const discard = async () => {
    const close = screen.getByRole('button', { name: /^(Close|Back)$/ });
    await waitFor(() => expect(close).toBeEnabled());
    await fireEvent.press(close);
    await press('Discard');
  };
  const lose = (fault: 'answerLost' | 'cut') =>
    change({ operations: Object.fromEntries(form.lost.map((operation) => [operation, fault])) });

  await form.fill();
  lose('answerLost');
  const [field, text] = form.last;
  await typeAndSave(field, text, form.save);
  await screen.findByText(/^Something went wrong/);
  expect(books()).toContain(`"${text}"`);
  if ('restore' in form) await form.restore?.();

  lose('cut');
  await discard();
  await screen.findByText(/^Something went wrong/);
  expect(page()).toBe(form.page);
  expect(books()).not.toBe(before);

  change({ operations: {} });
  await discard();
  await waitFor(() => expect(page()).not.toBe(form.page));
  expect(books()).toBe(before);
});

test('a user can leave the form even if a change can’t be undone', async () => {
  const { change } = await openInApp('EditPaymentMethod', wire);
  await type('Account number', '440917725519');
  change({ operations: { UpdateTransferDeliveryMethod: 'answerLost' } });
  await press('Save changes');
  await screen.findByText(somethingWrong);
  change({ operations: { UpdateTransferDeliveryMethod: 'cut' } });
  for (const stays of [true, false]) {
    await waitFor(() => expect(screen.getByRole('button', { name: 'Close' })).toBeEnabled());
    await press('Close');
    await press('Discard');
    if (!stays) await waitFor(() => expect(page()).not.toBe('EditPaymentMethod'));
  }
});

test('a recipient is renamed even if deleting a payment method fails, which can be repeated', async () => {
  const { service, change } = await openInApp('EditRecipient', { recipientId: '9301' });
  const methods = () => recipientsOf(service)[0]?.methods.map(({ id }) => id);
  await press('Edit');
  await type('Legal name', ' ');
  expect(screen.getByRole('button', { name: 'Done' })).toBeDisabled();
  await type('Legal name', 'Andina Beans ');
  await type('Nickname', '');
  await swipeTo('Wire transfer ·· 5518', 'Delete payment method');
  expect(screen.queryByText('Wire transfer ·· 5518')).not.toBeOnTheScreen();

  change({ operations: { DeleteTransferDeliveryMethods: 'cut', EditRecipientScreen: 500 } });
  await press('Done');
  await screen.findByText("Something went wrong. Payment methods weren't deleted. Try again.");
  expect(recipientsOf(service)[0]).toMatchObject({ name: 'Andina Beans', nickname: null });
  expect(methods()).toEqual(['9401', '9402']);

  // The bank deletes the method but its answer gets lost; the list shows that it is gone.
  change({ operations: { DeleteTransferDeliveryMethods: 'answerLost' } });
  await swipeTo('Wire transfer ·· 5518', 'Delete payment method');
  await press('Done');
  expect(await screen.findByRole('button', { name: 'Edit' })).toBeOnTheScreen();
  expect(deviceSimulator.announcements.get()).toEqual(['Saved']);
  expect(screen.getByLabelText('Legal name')).toHaveDisplayValue('Andina Beans');
  expect(screen.queryByText('Wire transfer ·· 5518')).not.toBeOnTheScreen();
  expect(methods()).toEqual(['9401']);
});

test('a payment method whose actions were revealed can be opened after editing', async () => {
  await openInApp('EditRecipient', { recipientId: '9301' });
  await press('Edit');
  const [reveal] = await screen.findAllByRole('button', { name: 'Reveal actions' });
  await fireEvent.press(reveal as never);
  await press('Done');
  // `fireEvent` would also find a handler that the row has switched off.
  await userEvent.press(await screen.findByRole('button', { name: 'ACH transfer ·· 5518' }));
  expect(page()).toBe('EditPaymentMethod');
});

test('a second tap on "Edit" doesn’t end editing', async () => {
  await openInApp('EditRecipient', { recipientId: '9301' });
  await screen.findByLabelText('Legal name');
  deviceSimulator.settlingTime.set(1);
  // Stops the clock, so that both taps count as one double tap.
  jest.spyOn(monotonicClock, 'now').mockReturnValue(monotonicClock.now());
  await press('Edit');
  await press('Done');
  expect(screen.getByRole('button', { name: 'Done' })).toBeOnTheScreen();
});

test('a change by a colleague while the user edits a recipient is kept', async () => {
  const { service } = await openInApp('EditRecipient', { recipientId: '9301' });
  await press('Edit');
  const [recipient] = recipientsOf(service);
  if (recipient) recipient.nickname = 'Roastery';
  const answered = jest.fn();
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    answered(request.url);
    return answer;
  });
  await returnToApp();
  await waitFor(() =>
    expect(answered).toHaveBeenCalledWith(expect.stringContaining('EditRecipientScreen')),
  );
  await type('Legal name', 'Andina Beans');
  await press('Done');
  await screen.findByRole('button', { name: 'Edit' });
  expect(recipient).toMatchObject({ name: 'Andina Beans', nickname: 'Roastery' });
});

test('adding and deleting recipients requires two-step authentication', async () => {
  const { service } = await openInApp('Recipients', undefined, {
    prepare({ service: { world } }) {
      const owner = world.person('owner@harbor.example');
      if (owner) owner.twoStepEnabled = false;
    },
  });
  const before = JSON.stringify(recipientsOf(service));
  const refuse = async () => {
    await screen.findByText('Set up two-step authentication');
    await fireEvent.press(screen.getAllByText('Close').at(-1) as never);
    await waitFor(() =>
      expect(screen.queryByText('Set up two-step authentication')).not.toBeOnTheScreen(),
    );
  };
  await swipeTo('Dana Whitfield, Rent', 'Delete Dana Whitfield');
  await refuse();
  await press('Add recipient');
  await fillIn();
  await press('Add recipient');
  await refuse();
  expect(JSON.stringify(recipientsOf(service))).toBe(before);
});

test('a refused deletion of a recipient can be repeated, and each result is reported', async () => {
  const { service, change } = await openInApp('Recipients', undefined, {
    prepare: ({ change }) => change({ operations: { DeleteTransferRecipient: 'userError' } }),
  });
  await swipeTo('Dana Whitfield, Rent', 'Delete Dana Whitfield');
  await screen.findByText(/^There was a problem deleting the recipient/);
  change({ operations: { RecipientsScreen: 500 } });
  await swipeTo('Dana Whitfield, Rent', 'Delete Dana Whitfield');
  await waitFor(() => expect(screen.queryByText(/^Dana Whitfield/)).not.toBeOnTheScreen());
  expect(screen.queryByText(/^There was a problem/)).not.toBeOnTheScreen();

  change({ operations: { DeleteTransferRecipient: 'answerLost' } });
  await swipeTo('Eli Novak', 'Delete Eli Novak');
  await waitFor(() => expect(screen.queryByText('Eli Novak')).not.toBeOnTheScreen());
  expect(screen.queryByText(/^There was a problem/)).not.toBeOnTheScreen();
  expect(screen.getByRole('button', { name: 'Andina Green Coffee, Beans' })).toBeOnTheScreen();

  await act(async () => {});
  expect(await eventsOf(service, 'ledgora_mobile_external_account_delete/2.0')).toMatchObject([
    { account_type: 'payee', account_id: '9302', action_success: false },
    { account_type: 'payee', account_id: '9302', action_success: true },
    { account_type: 'payee', action_success: true },
  ]);
});

test('an empty list with an error doesn’t count as a deleted recipient', async () => {
  const { service, change } = await openInApp('Recipients');
  await screen.findByText(/^Dana Whitfield/);
  change({ operations: { DeleteTransferRecipient: 'cut' } });
  changeAnswers(service, 'RecipientsScreen', (answer) => {
    answer.data.business.transferRecipients = [];
    answer.errors = [{ message: 'Nobody could be loaded' }];
  });
  await swipeTo('Dana Whitfield, Rent', 'Delete Dana Whitfield');
  await screen.findByText(/^There was a problem deleting the recipient/);
  expect(screen.getByText(/^Dana Whitfield/)).toBeOnTheScreen();
});

test('the numbers of a payment method can be changed', async () => {
  const { service, change } = await openInApp('EditPaymentMethod', wire);
  expect(await screen.findByLabelText('Account number')).toHaveDisplayValue('440917725518');
  expect(screen.getByLabelText('City')).toHaveDisplayValue('Boston');
  // Screen readers say the form once, and not again when it has loaded.
  expect(deviceSimulator.screenNames.get()).toEqual(['Payment method']);
  await type('Account number', '440917725519');
  change({ operations: { UpdateTransferDeliveryMethod: ['userError', 'ok'] } });
  await press('Save changes');
  await screen.findByText(/^We couldn’t do this/);
  await press('Save changes');
  await waitFor(() => expect(page()).not.toBe('EditPaymentMethod'));
  expect(deviceSimulator.announcements.get().at(-1)).toBe('Saved');
  expect(recipientsOf(service)[0]?.methods[1]).toMatchObject({
    accountNumber: '440917725519',
    address: { city: 'Boston' },
  });
});

test('a return to the app neither requests the numbers again nor loses the typed ones', async () => {
  const { service, change } = await openInApp('EditPaymentMethod', wire);
  await type('Account number', '440917725519');
  change({ stepUp: 'browser', stepUpFor: 'sensitive' });
  const requested = jest.fn();
  deviceSimulator.network.connect((request) => {
    requested(request.url);
    return service.fetch(request);
  });
  await returnToApp();
  const requestedFor = (name: string) => expect.stringContaining(name);
  await waitFor(() => expect(requested).toHaveBeenCalledWith(requestedFor('GetBusinessScope')));
  expect(requested).not.toHaveBeenCalledWith(requestedFor('GetTransferDeliveryMethod'));
  expect(screen.getByLabelText('Account number')).toHaveDisplayValue('440917725519');
});

test('typed numbers stay when two-step authentication is turned off elsewhere, and saving asks for it', async () => {
  const { service, change } = await openInApp('EditPaymentMethod', wire);
  await type('Account number', '440917725519');
  // Until the app knows of it, saving is refused.
  change({ operations: { UpdateTransferDeliveryMethod: 'userError' } });
  Object.assign(service.world.person('owner@harbor.example') ?? {}, { twoStepEnabled: false });
  await returnToApp();
  await waitFor(async () => {
    await press('Save changes');
    expect(screen.getByText('Set up two-step authentication')).toBeOnTheScreen();
  });
  await fireEvent.press(screen.getByText('Close'));
  expect(screen.getByLabelText('Account number')).toHaveDisplayValue('440917725519');
});

test('a change without a result from the bank is logged with an error of its own', async () => {
  const { change } = await openInApp('EditPaymentMethod', wire);
  const logged = jest.spyOn(Observability.logger, 'error');
  await type('Account number', '440917725519');
  change({ operations: { UpdateTransferDeliveryMethod: 'missingPermission' } });
  await press('Save changes');
  await screen.findByText(somethingWrong);
  const message = 'Update transfer delivery method result unavailable';
  expect(logged).toHaveBeenCalledWith(
    expect.objectContaining({ message, error: new Error(message) }),
  );
  logged.mockRestore();
});

test('the old account number can be saved again after a lost answer', async () => {
  const { service, change } = await openInApp('EditPaymentMethod', wire);
  const accountNumber = () => recipientsOf(service)[0]?.methods[1]?.accountNumber;
  await type('Account number', '440917725519');
  change({ operations: { UpdateTransferDeliveryMethod: ['answerLost', 'answerLost'] } });
  await press('Save changes');
  await screen.findByText(somethingWrong);
  expect(accountNumber()).toBe('440917725519');

  await type('Account number', '440917725518');
  await press('Save changes');
  await waitFor(() => expect(page()).not.toBe('EditPaymentMethod'));
  expect(accountNumber()).toBe('440917725518');
});

test('each field of a payment method can be changed on its own', async () => {
  const { service } = await openInApp('Recipients');
  for (const [label, text] of [
    ['Routing number', '129000046'],
    ['Address', '1452 Fulton Street'],
    ['Apartment, suite, etc. (optional)', 'Suite 4'],
    ['City', 'Tacoma'],
    ['Postal code', '98402'],
  ] as const) {
    await act(async () =>
      navigationRef.navigate('EditPaymentMethod', {
        recipientId: '9303',
        transferDeliveryMethodId: '9404',
      }),
    );
    await type(label, text);
    await press('Save changes');
    await waitFor(() => expect(page()).toBe('Recipients'));
  }
  const methods = recipientsOf(service).flatMap((one) => one.methods);
  expect(methods.find(({ id }) => id === '9404')).toEqual({
    id: '9404',
    kind: 'US_DOMESTIC_WIRE',
    accountNumber: '7710043071',
    routingNumber: '129000046',
    address: {
      address1: '1452 Fulton Street',
      address2: 'Suite 4',
      city: 'Tacoma',
      province: 'WA',
      zip: '98402',
      country: 'US',
    },
  });
});

test('a wire can’t be changed while wire transfers are disabled', async () => {
  await openInApp('EditPaymentMethod', wire, {
    prepare: ({ change }) => change({ WIRE_TRANSFER: 'disabled' }),
  });
  await type('Account number', '1');
  await press(/^ACH transfer/);
  expect(screen.queryByLabelText('City')).not.toBeOnTheScreen();
  await press('Save changes');
  expect(await screen.findByText('Domestic wire is disabled')).toBeOnTheScreen();
});

test('full account numbers are requested only with two-step authentication', async () => {
  const requests: string[] = [];
  const method = { recipientId: '1', transferDeliveryMethodId: '1' };
  await openInApp('EditPaymentMethod', method, {
    as: 'solo',
    prepare: ({ service }) =>
      deviceSimulator.network.connect((request) => {
        requests.push(request.url);
        return service.fetch(request);
      }),
  });
  await screen.findByText('Set up two-step authentication');
  await fireEvent.press(screen.getByText('Close'));
  await waitFor(() => expect(page()).not.toBe('EditPaymentMethod'));
  expect(requests.join()).not.toContain('GetTransferDeliveryMethod');
});

test('a user who skips the setup of two-step authentication in the browser can close the payment method', async () => {
  const method = { recipientId: '1', transferDeliveryMethodId: '1' };
  const { service } = await openInApp('EditPaymentMethod', method, { as: 'solo' });
  const solo = service.world.person('solo@harbor.example');
  // The simulated browser sets up two-step authentication where a real one would ask the user.
  Object.defineProperty(solo, 'twoStepEnabled', { get: () => false, set() {} });
  await fireEvent.press(await screen.findByText('Set up'));
  await waitFor(() => expect(screen.queryByText('Set up')).not.toBeOnTheScreen());
  await fireEvent.press(await screen.findByText('Close'));
  await waitFor(() => expect(page()).not.toBe('EditPaymentMethod'));
});

test('if the setup of two-step authentication fails, the payment method closes with the message about it', async () => {
  await openInApp(
    'EditPaymentMethod',
    { recipientId: '1', transferDeliveryMethodId: '1' },
    { as: 'solo' },
  );
  deviceSimulator.login.set('noBrowser');
  await fireEvent.press(await screen.findByText('Set up'));
  await screen.findByText('No internet browser found');
  await fireEvent.press(screen.getByText('OK'));
  await waitFor(() => expect(page()).not.toBe('EditPaymentMethod'));
});

test('a link waits ten seconds for a save, and then opens', async () => {
  const { service } = await openInApp('EditRecipient', { recipientId: '9301' });
  let isAsked = false;
  deviceSimulator.network.connect((request) => {
    if (!request.url.includes('UpdateTransferRecipient')) return service.fetch(request);
    isAsked = true;
    return new Promise(() => {});
  });
  await press('Edit');
  await type('Legal name', 'Andina Beans');

  const patience = holdTimers(10_000);
  // Not awaited: the bank never answers.
  void press('Done');
  await waitFor(() => expect(isAsked).toBe(true));
  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://timeline'));
  expect(page()).toBe('EditRecipient');
  await act(async () => patience.letGo());
  await waitFor(() => expect(page()).toBe('Timeline'));
});

test('a user who cancels the identity check sees neither numbers nor an error', async () => {
  const method = { recipientId: '9301', transferDeliveryMethodId: '9401' };
  const { change } = await openInApp('EditRecipient', { recipientId: '9301' });
  change({ stepUp: 'browser', stepUpFor: 'sensitive' });
  deviceSimulator.login.set('cancel');
  await press('ACH transfer ·· 5518');
  expect(navigationRef.getCurrentRoute()?.params).toEqual(method);
  await waitFor(() => expect(page()).toBe('EditRecipient'));
  expect(screen.queryByText(/went wrong/)).not.toBeOnTheScreen();
});

test('the sheet asks for the recipient and then the payment method, the last used one first', async () => {
  await openInApp(
    'SelectRecipientSheet',
    { selectedRecipientId: '9301', selectedDeliveryMethodId: '9402' },
    {
      prepare({ service }) {
        const [andina] = recipientsOf(service);
        if (andina) andina.lastUsedMethodId = '9402';
      },
    },
  );
  await screen.findByRole('button', { name: 'Andina Green Coffee - Beans', selected: true });
  await press('Andina Green Coffee - Beans');
  await screen.findByText('Select account');
  expect(navigationRef.getCurrentOptions()).toMatchObject({ title: 'Select account' });
  const names = screen.getAllByRole('button', { name: / transfer ·· / });
  expect(names.map(({ props }) => props.accessibilityLabel ?? props['aria-label'])).toEqual([
    expect.stringMatching(/^Wire transfer ·· 5518, Should arrive .+, \$10$/),
    expect.stringMatching(/^ACH transfer ·· 5518, Should arrive .+, Free$/),
  ]);
  await press('Back');
  await screen.findByText('Select recipient');
});

test('an empty list with an error doesn’t offer to create a recipient', async () => {
  const { change, service } = await openInApp(
    'SelectRecipientSheet',
    {},
    {
      business: 'Harbor Roastery',
      prepare: ({ change }) => change({ operations: { GetSelectRecipientSheet: 'partialData' } }),
    },
  );
  const retry = await screen.findByRole('button', { name: 'Retry' });
  expect(screen.queryByText('Create recipient')).not.toBeOnTheScreen();

  // The error stands in place of the list, so no toast says it again after a return.
  const answered = jest.fn();
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    answered(request.url);
    return answer;
  });
  await returnToApp();
  const list = expect.stringContaining('GetSelectRecipientSheet');
  await waitFor(() => expect(answered).toHaveBeenCalledWith(list));
  await act(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(screen.queryByText(/^Couldn't refresh/)).not.toBeOnTheScreen();

  change({ operations: {} });
  await fireEvent.press(retry);
  expect(await screen.findByRole('button', { name: 'Create recipient' })).toBeOnTheScreen();
});

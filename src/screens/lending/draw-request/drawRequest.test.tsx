import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef } from '#core/navigation';
import { openInApp } from '#testing';

const button = (name: string | RegExp) => screen.findByRole('button', { name });
const press = async (name: string | RegExp) => fireEvent.press(await button(name));
async function type(keys: string) {
  await screen.findByTestId('fundara-withdraw-amount');
  for (const key of keys) await fireEvent.press(screen.getByLabelText(key, { exact: true }));
}

type App = Awaited<ReturnType<typeof openInApp>>;
const drawsOf = ({ service }: App) => {
  const person = service.world.person('owner@harbor.example');
  return (person && service.world.bank.businessesOf(person)[0]?.credit?.draws) ?? [];
};

test.each([
  ['999', 'Request at least $1,000'],
  ['32640.01', 'Request up to $32,640.00'],
])('%s dollars can’t be drawn', async (keys, problem) => {
  await openInApp('FundaraWithdraw');
  expect(await button('Continue')).toBeDisabled();
  await type('1000');
  expect(await button('Continue')).toBeEnabled();
  for (const _ of '1000') await fireEvent.press(screen.getByLabelText('Delete'));
  for (const key of keys)
    await fireEvent.press(screen.getByLabelText(key === '.' ? 'Decimal point' : key));
  await screen.findByText(problem);
  expect(await button('Continue')).toBeDisabled();
});

test('keys that are pressed faster than the phone draws all count', async () => {
  await openInApp('FundaraWithdraw');
  await type('1');
  const zero = screen.getByLabelText('0', { exact: true });
  await act(async () => {
    for (const _ of '000') void fireEvent.press(zero);
  });
  expect(screen.getByTestId('fundara-withdraw-amount')).toHaveTextContent(/1,000/);
});

test('a draw whose answer was lost is not drawn twice, also from a sheet opened anew', async () => {
  const app = await openInApp('FundaraWithdraw', undefined, {
    prepare: ({ change }) =>
      change({ operations: { FundaraLineCreateDrawRequest: ['answerLost', 'answerLost'] } }),
  });
  const before = drawsOf(app).length;
  await type('1500');
  await press('Continue');
  await press('Submit');
  await screen.findByText('Fundara Line draw could not be submitted right now.');
  expect(drawsOf(app)).toHaveLength(before + 1);

  await press('Back');
  await press('Close draw request form');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Now'));
  navigationRef.navigate('FundaraWithdraw');
  await type('1500');
  await press('Continue');
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(drawsOf(app)).toHaveLength(before + 1);

  // Once it is answered, the same again is another draw.
  await press('Draw details');
  navigationRef.navigate('FundaraWithdraw');
  await type('1500');
  await press('Continue');
  await press('Submit');
  await waitFor(() => expect(drawsOf(app)).toHaveLength(before + 2));
});

const refusal = [['userError'], 'We couldn’t do this right now. Try again later.'] as const;
const loss = [
  ['answerLost', 'answerLost'],
  'Fundara Line draw could not be submitted right now.',
] as const;
test.each([
  ['refused, then lost', refusal, loss],
  ['lost, then refused', loss, refusal],
])('a draw that was %s is not drawn twice', async (_case, first, second) => {
  const app = await openInApp('FundaraWithdraw', undefined, {
    prepare: ({ change }) =>
      change({ operations: { FundaraLineCreateDrawRequest: [...first[0], ...second[0]] } }),
  });
  const before = drawsOf(app).length;
  await type('1500');
  await press('Continue');
  await press('Submit');
  await screen.findByText(first[1]);
  await press('Submit');
  await screen.findByText(second[1]);
  expect(drawsOf(app)).toHaveLength(before + 1);

  await press('Back');
  await press('Continue');
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(drawsOf(app)).toHaveLength(before + 1);
});

test('a draw whose answer got lost once is told as made, and read before anything else comes', async () => {
  const app = await openInApp('FundaraWithdraw', undefined, {
    prepare: ({ change }) =>
      change({ operations: { FundaraLineCreateDrawRequest: ['answerLost'] } }),
  });
  const before = drawsOf(app).length;
  await type('1500');
  await press('Continue');
  await press('Submit');
  await screen.findByText('Draw submitted');
  expect(drawsOf(app)).toHaveLength(before + 1);

  await act(async () => deviceSimulator.links.follow('com.vendrix.banking://settings'));
  expect(navigationRef.getCurrentRoute()?.name).toBe('FundaraWithdraw');
  await press('Draw details');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Settings'));
});

test('without an answer the sheet stays, and shows what is left to draw once it can', async () => {
  const { change } = await openInApp('FundaraWithdraw');
  await type('1500');
  const failures = { FundaraLineCreateDrawRequest: 'answerLost' } as const;
  for (const [availability, left] of [
    [500, '$32,640.00 available'],
    ['ok', '$31,140.00 available'],
  ] as const) {
    change({ operations: { ...failures, FundaraLineWithdrawAvailableInfo: availability } });
    await press('Continue');
    await press('Submit');
    await screen.findByText(loss[1]);
    await press('Back');
    await screen.findByText(left);
  }
});

test('who closes the sheet before the answer still hears that the money is drawn', async () => {
  const { service } = await openInApp('FundaraWithdraw');
  let letGo = () => {};
  const free = new Promise<void>((resolve) => {
    letGo = resolve;
  });
  deviceSimulator.network.connect(async (request) => {
    if (request.url.includes('CreateDrawRequest')) await free;
    return service.fetch(request);
  });
  await type('1500');
  await press('Continue');
  // Not awaited: it ends with what the press brings about.
  void press('Submit');
  await press('Back');
  await press('Close draw request form');
  await waitFor(() => expect(navigationRef.getCurrentRoute()?.name).toBe('Now'));
  letGo();
  await screen.findByText('Draw of $1,500.00 submitted');
});

test('a draw that is being typed outlasts a look into another app without reception', async () => {
  const { change, service } = await openInApp('FundaraWithdraw');
  await type('1500');
  change({ operations: { GetBusinessScope: [500] } });
  let hasFailed = false;
  deviceSimulator.network.connect(async (request) => {
    const answer = await service.fetch(request);
    if (request.url.includes('GetBusinessScope')) hasFailed = answer.status === 500;
    return answer;
  });
  await act(async () => deviceSimulator.appState.set('background'));
  await act(async () => deviceSimulator.appState.set('active'));
  await waitFor(() => expect(hasFailed).toBe(true));
  await press('Continue');
  await press('Submit');
  await screen.findByText('Draw submitted');
});

test('what the bank says against a draw is read on the review', async () => {
  await openInApp('FundaraWithdraw', undefined, {
    prepare: ({ change }) =>
      change({ operations: { FundaraLineCreateDrawRequest: ['userError'] } }),
  });
  await type('1500');
  await press('Continue');
  await screen.findByText('Monthly fee · 1.3% / mo.');
  await press('Submit');
  await screen.findByText('We couldn’t do this right now. Try again later.');
  await press('Submit');
  await screen.findByText('Draw submitted');
});

test.each([
  ['none', 'Fundara Line draw is unavailable right now.'],
  [500, 'Fundara Line draw could not load right now.'],
] as const)('a sheet without a draw to make closes (%s)', async (reason, text) => {
  await openInApp('FundaraWithdraw', undefined, {
    prepare: ({ change }) =>
      change(
        reason === 'none'
          ? { credit: 'none' }
          : { operations: { FundaraLineWithdrawAvailableInfo: reason } },
      ),
  });
  await screen.findByText(text);
  expect(navigationRef.getCurrentRoute()?.name).toBe('Now');
});

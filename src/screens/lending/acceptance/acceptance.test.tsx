import { deviceSimulator } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef, routeRegistry } from '#core/navigation';
import { holdTimers, openInApp, startAgain, tapTwiceSlowly } from '#testing';

const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole('button', { name }));
const page = () => navigationRef.getCurrentRoute()?.name;
const submitted = 'Your Fundara application has been submitted.';
const atRoastery = { business: 'Harbor Roastery' };

type Controls = Parameters<Awaited<ReturnType<typeof openInApp>>['change']>[0];
const openOffer = (controls: Controls = {}) =>
  openInApp('FundaraOffer', undefined, {
    ...atRoastery,
    prepare: ({ change }) => change(controls),
  });
const statusOf = ({ service }: Awaited<ReturnType<typeof openInApp>>) => {
  const person = service.world.person('owner@harbor.example');
  const businesses = person ? service.world.bank.businessesOf(person) : [];
  return businesses.find(({ name }) => name === 'Harbor Roastery')?.credit?.status;
};

test('an offer is accepted by way of the terms, and leads to the wallet', async () => {
  const app = await openOffer();
  await screen.findByText('1.45% / month');
  expect(screen.getByText('$18,000')).toBeVisible();
  expect(screen.getByText('10–25% of daily sales')).toBeVisible();
  await press('Apply');
  await press('Agree and submit');
  await waitFor(() => expect(page()).toBe('WalletHome'));
  expect(statusOf(app)).toBe('active');
  expect(screen.queryByText(submitted)).not.toBeOnTheScreen();
  // Nobody is offered again what they have accepted.
  await fireEvent.press(screen.getByRole('tab', { name: 'Now' }));
  await screen.findByText('Order your physical card');
  expect(screen.queryByText('Fundara Line')).not.toBeOnTheScreen();
});

test('a slow second tap on "Apply" agrees to nothing', async () => {
  const app = await openOffer();
  const agree = await tapTwiceSlowly('Apply', 'Agree and submit');
  expect(screen.getByRole('button', { name: 'Agree and submit' })).not.toBeBusy();
  await agree();
  await waitFor(() => expect(statusOf(app)).toBe('active'));
});

test('where lending has not begun yet nothing is offered, also not by a link', async () => {
  await openInApp('Main', undefined, {
    ...atRoastery,
    prepare: ({ change }) => change({ betaFlags: 'off' }),
  });
  await screen.findByText('Order your physical card');
  expect(screen.queryByText('Fundara Line')).not.toBeOnTheScreen();
  expect(routeRegistry.get().map(({ name }) => name)).not.toContain('FundaraOffer');
});

test('whoever is back from the verification has agreed to nothing yet', async () => {
  const app = await openOffer({ creditIdentityCheck: 'unknownWithReference' });
  await press('Apply');
  await waitFor(() => expect(page()).toBe('FundaraLineKyc'));
  // Another page learns meanwhile that the verification is on its way: the terms come next.
  app.change({ creditIdentityCheck: 'pending' });
  await act(async () => navigationRef.navigate('FundaraLine'));
  await screen.findByText('Set up Fundara');
  await screen.findByText('Terms', { includeHiddenElements: true });

  await act(async () => navigationRef.goBack());
  await act(async () => navigationRef.goBack());
  await press('Agree and submit');
  await waitFor(() => expect(page()).toBe('WalletHome'));
});

test('a verification that was closed can be waited for', async () => {
  // Of several, the one that is still open counts.
  const app = await openOffer({ creditIdentityCheck: 'passedAndUnknown' });
  await press('Apply');
  await waitFor(() => expect(page()).toBe('FundaraLineKyc'));
  await act(async () => navigationRef.goBack());
  await press('Check status');
  await screen.findByText('We’re checking your verification');
  app.change({ creditIdentityCheck: 'failed' });
  await press('Check status');
  await screen.findByText('We were unable to verify your business.');
  expect(page()).toBe('Now');
});

test.each<[string, Controls]>([
  ['is over', { credit: 'ineligible' }],
  ['does not load', { operations: { FundaraLineAcceptanceFlowState: 500 } }],
])('an offer that %s leads back to the first tab', async (_case, controls) => {
  await openOffer(controls);
  await screen.findByText('We couldn’t load your Fundara offer. Please try again later.');
  expect(page()).toBe('Now');
});

test('a refused acceptance can be tried again; an accepted offer never counts as failed', async () => {
  const app = await openOffer({ operations: { ActivateFundaraLineAccount: ['userError'] } });
  await press('Apply');
  await press('Agree and submit');
  await screen.findByText('We couldn’t update your Fundara application. Please try again.');
  expect(statusOf(app)).toBe('proposal');

  app.change({ operations: { FundaraLineAcceptanceFlowState: 500 } });
  await press('Agree and submit');
  await waitFor(() => expect(page()).toBe('WalletHome'));
  expect(screen.queryByText(/couldn’t load your Fundara offer/)).not.toBeOnTheScreen();
});

test('an acceptance whose answer got lost is not told as failed', async () => {
  const app = await openOffer({ operations: { ActivateFundaraLineAccount: ['answerLost'] } });
  await press('Apply');
  await press('Agree and submit');
  await waitFor(() => expect(page()).toBe('WalletHome'));
  expect(statusOf(app)).toBe('active');
  expect(screen.queryByText(/couldn’t update your Fundara application/)).not.toBeOnTheScreen();
});

/** The answer gets lost, and so does the look at what became of it. */
async function agreeUnheard() {
  const app = await openOffer();
  await press('Apply');
  const agree = await screen.findByRole('button', { name: 'Agree and submit' });
  app.change({
    operations: {
      ActivateFundaraLineAccount: ['answerLost'],
      FundaraLineAcceptanceFlowState: ['cut'],
    },
  });
  await fireEvent.press(agree);
  await screen.findByText(isStillOpen);
  expect(statusOf(app)).toBe('active');
}

test.each([
  ['agrees once more', () => press('Agree and submit')],
  [
    'opens the offer again',
    async () => {
      await closeOffer();
      await act(async () => navigationRef.navigate('FundaraOffer'));
    },
  ],
])('whoever has read that it failed and then %s hears that it did not', async (_event, goOn) => {
  await agreeUnheard();
  await goOn();
  await screen.findByText(submitted);
  await waitFor(() => expect(page()).toBe('WalletHome'));
});

test('that it failed is news of the person who agreed alone', async () => {
  await agreeUnheard();
  await screen.unmount();
  await openInApp('FundaraOffer', undefined, {
    ...atRoastery,
    as: 'owner+mia',
    prepare: ({ change }) => change({ credit: 'active' }),
  });
  await waitFor(() => expect(page()).toBe('WalletHome'));
  expect(screen.queryByText(submitted)).not.toBeOnTheScreen();
});

const isStillOpen = 'We couldn’t update your Fundara application. Please try again.';
const closeOffer = async () => {
  await press('Back');
  await screen.findByText('Apply for up to');
  await press('Back');
  await waitFor(() => expect(page()).toBe('Now'));
};
const goElsewhere = () => act(async () => navigationRef.navigate('Settings'));
const followLink = () =>
  act(async () => deviceSimulator.links.follow('com.vendrix.banking://settings'));
const openMessage = () =>
  act(async () =>
    deviceSimulator.push.open({
      data: { type: 'low_balance', shopDomain: 'elsewhere.example' },
    }),
  );
async function chooseAnotherBusiness() {
  await closeOffer();
  await act(async () => navigationRef.navigate('SwitchProfileSheet'));
  void press(/^Harbor Coffee/);
  await screen.findByRole('button', { name: /^Harbor Coffee/, busy: true });
}
/** Gives the function that lets the bank answer. */
async function agreeAtSlowBank(fate: 'ok' | 'userError' | 'answerLost' = 'ok') {
  const app = await openOffer({ operations: { ActivateFundaraLineAccount: fate } });
  let answer = () => {};
  const answered = new Promise<void>((resolve) => {
    answer = resolve;
  });
  deviceSimulator.network.connect(async (request) => {
    if (request.url.includes('ActivateFundaraLineAccount')) await answered;
    return app.service.fetch(request);
  });
  await press('Apply');
  const agree = await screen.findByRole('button', { name: 'Agree and submit' });
  // Not awaited: it ends with what the press brings about.
  void fireEvent.press(agree);
  return answer;
}

test.each([
  ['closes the offer', closeOffer, 'ok', submitted, 'Now'],
  ['chooses another business', chooseAnotherBusiness, 'ok', submitted, 'SwitchProfileSheet'],
  ['closes the refused offer', closeOffer, 'userError', isStillOpen, 'Now'],
  ['goes elsewhere', goElsewhere, 'answerLost', submitted, 'Settings'],
  ['follows a link, which waits', followLink, 'ok', submitted, 'WalletHome'],
  ['opens a message about another store, which waits', openMessage, 'ok', submitted, 'WalletHome'],
] as const)(
  'whoever agrees and then %s hears what became of it',
  async (_event, leave, fate, text, place) => {
    const answer = await agreeAtSlowBank(fate);
    await leave();
    answer();
    await screen.findByText(text);
    expect(page()).toBe(place);
    const opened = navigationRef.getRootState()?.routes.map(({ name }) => name);
    expect(opened).not.toContain('FundaraOffer');
    // What leads away waits only for as long as this is read.
    if (leave === followLink) await waitFor(() => expect(page()).toBe('Settings'));
    if (leave === openMessage) await waitFor(() => expect(page()).toBe('Destinations'));
  },
);

test('whoever agrees and has gone when the bank answers hears of it at the next visit', async () => {
  const answer = await agreeAtSlowBank();
  await startAgain();
  // Whatever comes of the answer is not in front of anybody.
  const reading = holdTimers(1000);
  answer();
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  await act(async () => reading.letGo());
  await act(async () => navigationRef.navigate('FundaraOffer'));
  await screen.findByText(submitted);
});

test('an offer that asks for a verification which nobody can begin says so, and has a way back', async () => {
  await openOffer({ creditIdentityCheck: 'unknown' });
  await press('Apply');
  await screen.findByText('Offer unavailable');
  await press('Back');
  await waitFor(() => expect(page()).toBe('Now'));
});

import { deviceSimulator, monotonicClock } from '@ledgora/platform';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';
import { navigationRef, routeRegistry } from '#core/navigation';
import {
  businessOf,
  holdRequests,
  holdTimers,
  openInApp,
  press,
  startAgain,
  tapTwiceSlowly,
} from '#testing';

const page = () => navigationRef.getCurrentRoute()?.name;
const submitted = 'Your Fundara application has been submitted.';
const atRoastery = { business: 'Harbor Roastery' };

type Controls = Parameters<Awaited<ReturnType<typeof openInApp>>['change']>[0];
const openOffer = (controls: Controls = {}) =>
  openInApp('FundaraOffer', undefined, {
    ...atRoastery,
    prepare: ({ change }) => change(controls),
  });
const creditOf = ({ service }: Awaited<ReturnType<typeof openInApp>>) =>
  businessOf(service, 'Harbor Roastery').credit;
const statusOf = (app: Awaited<ReturnType<typeof openInApp>>) => creditOf(app)?.status;

test('the user accepts an offer with its terms, and the wallet opens', async () => {
  const app = await openOffer();
  await screen.findByText('1.45% / month');
  expect(screen.getByText('$18,000')).toBeVisible();
  expect(screen.getByText('10–25% of daily sales')).toBeVisible();
  await press('Apply');
  await press('Agree and submit');
  await waitFor(() => expect(page()).toBe('WalletHome'));
  expect(statusOf(app)).toBe('active');
  expect(screen.queryByText(submitted)).not.toBeOnTheScreen();
  // The accepted offer is no longer shown.
  await fireEvent.press(screen.getByRole('tab', { name: 'Now' }));
  await screen.findByText('Order your physical card');
  expect(screen.queryByText('Fundara Line')).not.toBeOnTheScreen();
});

test('the phone’s back button leads from the terms to the offer, unless the agreement is being sent', async () => {
  const { service } = await openOffer();
  await press('Apply');
  await screen.findByRole('button', { name: 'Agree and submit' });
  await act(async () => deviceSimulator.backButton.press());
  expect(await screen.findByText('Apply for up to')).toBeOnTheScreen();
  expect(page()).toBe('FundaraOffer');

  deviceSimulator.network.connect((request) =>
    request.url.includes('ActivateFundara') ? new Promise(() => {}) : service.fetch(request),
  );
  await press('Apply');
  await press('Agree and submit');
  await act(async () => deviceSimulator.backButton.press());
  expect(screen.getByRole('button', { name: 'Agree and submit' })).toBeBusy();
});

const lowerLimit = (app: Awaited<ReturnType<typeof openInApp>>) =>
  Object.assign(creditOf(app) ?? {}, { limitCents: 9_000_00 });

test('an offer that has changed in the meantime is shown before its terms', async () => {
  const app = await openOffer();
  await screen.findByText('$18,000');
  lowerLimit(app);
  await press('Apply');
  await screen.findByText('$9,000');
  // The page shows the monthly rate alone.
  Object.assign(creditOf(app)?.price ?? {}, { rate: '0.1751' });
  await press('Apply');
  expect(await screen.findByRole('button', { name: 'Agree and submit' })).toBeOnTheScreen();
});

test('a double tap on "Apply" doesn’t apply for an offer that has changed in between', async () => {
  const app = await openOffer();
  await screen.findByText('$18,000');
  lowerLimit(app);
  deviceSimulator.settlingTime.set(1);
  // Stops the clock, so that both taps count as one double tap.
  const clock = jest.spyOn(monotonicClock, 'now').mockReturnValue(monotonicClock.now());
  await press('Apply');
  await screen.findByText('$9,000');
  await press('Apply');
  expect(screen.getByRole('button', { name: 'Apply' })).not.toBeBusy();
  clock.mockRestore();
});

test('an offer that has changed during the verification is shown before its terms', async () => {
  const app = await openOffer({ creditIdentityCheck: 'unknownWithReference' });
  await press('Apply');
  await waitFor(() => expect(page()).toBe('FundaraLineKyc'));
  lowerLimit(app);
  app.change({ creditIdentityCheck: 'pending' });
  await act(async () => navigationRef.goBack());
  expect(await screen.findByText('$9,000')).toBeOnTheScreen();
});

test('a slow second tap on "Apply" doesn’t accept the agreement', async () => {
  const app = await openOffer();
  const agree = await tapTwiceSlowly('Apply', 'Agree and submit');
  expect(screen.getByRole('button', { name: 'Agree and submit' })).not.toBeBusy();
  await agree();
  await waitFor(() => expect(statusOf(app)).toBe('active'));
});

test('without the beta flag there is no offer, and no link opens one', async () => {
  await openInApp('Main', undefined, {
    ...atRoastery,
    prepare: ({ change }) => change({ betaFlags: 'off' }),
  });
  await screen.findByText('Order your physical card');
  expect(screen.queryByText('Fundara Line')).not.toBeOnTheScreen();
  expect(routeRegistry.get().map(({ name }) => name)).not.toContain('FundaraOffer');
});

test('returning from the verification doesn’t accept the agreement', async () => {
  const app = await openOffer({ creditIdentityCheck: 'unknownWithReference' });
  await press('Apply');
  await waitFor(() => expect(page()).toBe('FundaraLineKyc'));
  // Another page loads the new status: the verification is being checked, so the terms are next.
  app.change({ creditIdentityCheck: 'pending' });
  await act(async () => navigationRef.navigate('FundaraLine'));
  await screen.findByText('Set up Fundara');
  await screen.findByText('Terms', { includeHiddenElements: true });

  await act(async () => navigationRef.goBack());
  await act(async () => navigationRef.goBack());
  await press('Agree and submit');
  await waitFor(() => expect(page()).toBe('WalletHome'));
});

test('after closing the verification the user can check its status', async () => {
  // One of two verifications has passed; the other one counts.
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
  ['has expired', { credit: 'ineligible' }],
  ['does not load', { operations: { FundaraLineAcceptanceFlowState: 500 } }],
])('an offer that %s opens the first tab', async (_case, controls) => {
  // The time after which the message disappears.
  holdTimers(3500);
  await openOffer(controls);
  await screen.findByText('We couldn’t load your Fundara offer. Please try again later.');
  expect(page()).toBe('Now');
});

test('an offer that has expired disappears from the home page', async () => {
  const app = await openInApp('Main', undefined, {
    ...atRoastery,
    // For users who have two-step authentication, the page loads again in any case.
    prepare: ({ service }) =>
      Object.assign(service.world.person('owner@harbor.example') ?? {}, { twoStepEnabled: false }),
  });
  const offer = await screen.findByText('Fundara Line');
  app.change({ credit: 'ineligible' });
  await fireEvent.press(offer);
  await screen.findByText(/^We couldn’t load your Fundara offer/);
  await waitFor(() => expect(screen.queryByText('Fundara Line')).not.toBeOnTheScreen());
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

test('an acceptance whose answer got lost is not reported as failed', async () => {
  const app = await openOffer({ operations: { ActivateFundaraLineAccount: ['answerLost'] } });
  await press('Apply');
  await press('Agree and submit');
  await waitFor(() => expect(page()).toBe('WalletHome'));
  expect(statusOf(app)).toBe('active');
  expect(screen.queryByText(/couldn’t update your Fundara application/)).not.toBeOnTheScreen();
});

/** Accepts the offer. The answer gets lost, and so does the query for the result. */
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
])('a user who was told of a failure and then %s is told of the success', async (_event, goOn) => {
  await agreeUnheard();
  await goOn();
  await screen.findByText(submitted);
  await waitFor(() => expect(page()).toBe('WalletHome'));
});

test('only the user who accepted the offer is told of its success', async () => {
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
/** Returns the function that lets the bank answer. */
async function agreeAtSlowBank(fault: 'ok' | 'userError' | 'answerLost' = 'ok') {
  const app = await openOffer({ operations: { ActivateFundaraLineAccount: fault } });
  const { letGo } = holdRequests(app.service, 'operation=ActivateFundaraLineAccount');
  await press('Apply');
  const agree = await screen.findByRole('button', { name: 'Agree and submit' });
  // Not awaited: the press ends only with the bank's answer.
  void fireEvent.press(agree);
  return letGo;
}

test.each([
  ['closes the offer', closeOffer, 'ok', submitted, 'Now'],
  ['chooses another business', chooseAnotherBusiness, 'ok', submitted, 'SwitchProfileSheet'],
  ['closes the refused offer', closeOffer, 'userError', isStillOpen, 'Now'],
  ['goes elsewhere', goElsewhere, 'answerLost', submitted, 'Settings'],
  ['follows a link, which waits', followLink, 'ok', submitted, 'WalletHome'],
  ['opens a message about another store, which waits', openMessage, 'ok', submitted, 'WalletHome'],
] as const)(
  'a user who accepts an offer and then %s is told the result',
  async (_event, leave, fault, text, place) => {
    const answer = await agreeAtSlowBank(fault);
    await leave();
    answer();
    await screen.findByText(text);
    expect(page()).toBe(place);
    const opened = navigationRef.getRootState()?.routes.map(({ name }) => name);
    expect(opened).not.toContain('FundaraOffer');
    // A link or a notification waits only until the user has read the result.
    if (leave === followLink) await waitFor(() => expect(page()).toBe('Settings'));
    if (leave === openMessage) await waitFor(() => expect(page()).toBe('Destinations'));
  },
);

test('a user who left the app before the bank answered is told the result at the next visit', async () => {
  const answer = await agreeAtSlowBank();
  await startAgain();
  // Holds the time after which a message counts as read.
  const reading = holdTimers(1000);
  answer();
  await act(() => new Promise((resolve) => setTimeout(resolve, 300)));
  await act(async () => reading.letGo());
  await act(async () => navigationRef.navigate('FundaraOffer'));
  await screen.findByText(submitted);
});

test('an offer whose verification can’t be started is shown as unavailable, and the user can go back', async () => {
  await openOffer({ creditIdentityCheck: 'unknown' });
  await press('Apply');
  await screen.findByText('Offer unavailable');
  await press('Back');
  await waitFor(() => expect(page()).toBe('Now'));
});

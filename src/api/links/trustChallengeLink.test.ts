/*
 * Places the link before a fake server and checks that challenged operations wait, share one
 * challenge and then end as the user decides. `setUp` returns the server, whose answer a test can
 * swap during the challenge, and a list of the reported analytics events. The tests play the part
 * of the challenge screen by calling `endChallenge` or `reset` on the link.
 */
import { ApolloLink, execute, type FetchResult, gql, Observable } from '@apollo/client';
import { AnalyticsEventsCoordinator, type IdentityClient } from '@ledgora/identity';
import { NoOpObservabilityClient } from '@ledgora/observability';
import { TrustChallengeLink } from './trustChallengeLink';

const challenge = (path: string) => ({
  data: null,
  errors: [
    {
      message: 'Prove it',
      extensions: {
        code: 'CHALLENGE_REQUIRED',
        redirect_to: `https://admin.ledgora.localhost${path}`,
      },
    },
  ],
});
const good = { data: { ok: true } };

/**
 * A timer runs after the promise callbacks that are already queued, so the answers have reached
 * the link by then.
 */
const answersToCome = () => new Promise((resolve) => setTimeout(resolve));

/** A server that answers with a challenge until the user has passed it. */
function setUp({ path = '/challenges/device', isOn = true } = {}) {
  const results: string[] = [];
  const analyticEventCoordinator = new AnalyticsEventsCoordinator();
  // An event without a result is recorded by the last part of its type, which gives "started" for
  // the beginning of a challenge.
  analyticEventCoordinator.addEventListener(({ type, observePayload }) =>
    results.push(`${observePayload?.attributes?.result ?? type.split('_').at(-1)}`),
  );
  const link = new TrustChallengeLink({
    analyticEventCoordinator,
    experiments: { getExperimentSync: () => isOn },
    observabilityClient: NoOpObservabilityClient.Instance(),
  } as unknown as IdentityClient);
  const server = { answer: challenge(path) as unknown as FetchResult, asked: 0 };
  const last = new ApolloLink(() => {
    server.asked += 1;
    return Observable.of(server.answer);
  });
  const ask = () =>
    new Promise<FetchResult>((resolve, reject) =>
      execute(ApolloLink.from([link, last]), { query: gql('query Q { ok }') }).subscribe({
        next: resolve,
        error: reject,
      }),
    );
  return { link, server, ask, results };
}

test('operations wait for one challenge and are retried when the user has passed it', async () => {
  const { link, server, ask, results } = setUp();
  const seen: unknown[] = [];
  // The failing listener is added first, to show that the next one is still told.
  link.addChallengeListener(() => {
    throw new Error('a listener of no use');
  });
  link.addChallengeListener(() => seen.push(link.getCurrentChallenge()?.operationName));
  const answers = [ask(), ask()];
  expect(server.asked).toBe(2);
  // Until the answers arrive there is no current challenge, and `endChallenge` would do nothing.
  await answersToCome();
  server.answer = good;
  link.endChallenge(true);
  expect(await Promise.all(answers)).toEqual([good, good]);
  expect(server.asked).toBe(4);
  // Listeners run at the start and at the end; by the second call the current challenge is already
  // cleared.
  expect(seen).toEqual(['Q', undefined]);
  // Both operations share one start, but each reports its own success.
  expect(results).toEqual(['started', 'success', 'success']);
});

test.each([
  ['cancelled', (link: TrustChallengeLink) => link.endChallenge(false), ['started', 'cancelled']],
  ['aborted', (link: TrustChallengeLink) => link.reset(), ['started']],
] as const)(
  'after a challenge that was %s, the caller gets the original error',
  async (_name, end, reported) => {
    const { link, server, ask, results } = setUp();
    const answer = ask();
    await answersToCome();
    end(link);
    expect(await answer).toEqual(challenge('/challenges/device'));
    expect(server.asked).toBe(1);
    expect(results).toEqual(reported);
  },
);

// The path is appended straight to the host, so the second case gives the host
// admin.ledgora.localhost.evil.example.
test.each([
  ['the challenge verifies an identity', { path: '/public_challenges/idv-1' }],
  ['it leads elsewhere', { path: '.evil.example/challenges/device' }],
  ['challenges are switched off', { isOn: false }],
])('an answer passes unchanged when %s', async (_name, setting) => {
  const { link, server, ask } = setUp(setting);
  expect(await ask()).toBe(server.answer);
  expect(link.getCurrentChallenge()).toBeNull();
});

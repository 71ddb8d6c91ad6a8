/*
 * Runs a real banking client against a simulated server that refuses operations, and checks when a
 * step-up starts, who shares it and what the caller gets. `getStepUpToken` is a mock whose calls
 * show how often the user was asked, while the list of sent requests shows the retries. A retry is
 * recognised by the push code in its header.
 */
import { until } from '@ledgora/local-service';
import { Observability } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { GetBusinessScopeDocument } from '#api/banking/business';
import type { StepUpResult } from '#core/account';
import { AuthChallengeCancelledError, isUserAuthCancelled } from '#core/errors';
import { createBankingApolloClient } from '../clients/clients';
import { answerWith, refusal } from '../testing/servers';
import { aSession } from '../testing/session';

afterEach(() => {
  deviceSimulator.reset();
  jest.restoreAllMocks();
});

const pushCodeOf = ({ headers }: { headers: Headers }) => headers.get('ledgora-auth-push-code');
const stale = () => ({ errors: [refusal('STALE_AUTHENTICATION')] });

function aClient(session: ReturnType<typeof aSession>) {
  const client = createBankingApolloClient(session);
  // With deduplication, Apollo would merge equal queries that run at the same time, and the counts
  // of sent requests below would be too low.
  return (context = {}) =>
    client.query({
      query: GetBusinessScopeDocument,
      context: { queryDeduplication: false, ...context },
    });
}

// The inner list holds the arguments of each expected step-up. A push code is asked for only if it
// is missing and no second factor is needed, so the third row expects false.
test.each([
  [['STALE_AUTHENTICATION'], true, [[false]]],
  [['STALE_AUTHENTICATION', 'MISSING_PUSH_CODE'], true, [[true]]],
  [['STALE_AUTHENTICATION', 'MISSING_PUSH_CODE', 'MULTI_FACTOR_AUTH_NEEDED'], true, [[false]]],
  [['MULTI_FACTOR_AUTH_NEEDED'], true, [[false]]],
  [['MULTI_FACTOR_AUTH_NEEDED'], false, []],
  [['MISSING_PUSH_CODE'], true, []],
])('%j, two-step authentication %s: step-ups %j', async (codes, tfaEnabled, stepUps) => {
  const sent = answerWith(() => ({ errors: codes.map(refusal) }));
  const getStepUpToken = jest.fn(async (_pushAvailable: boolean) => ({}));
  const session = aSession({ getStepUpToken, hasTfa: () => tfaEnabled });
  // When the retry is refused, the caller gets that error: the user proves who they are once for
  // each operation.
  const { errors } = await aClient(session)();
  expect(errors).toHaveLength(codes.length);
  expect(getStepUpToken.mock.calls).toEqual(stepUps);
  // One request, plus one retry for each step-up; the server refuses the retry too, and no second
  // step-up follows.
  expect(sent).toHaveLength(1 + stepUps.length);
});

test('one approval serves all waiting operations, including silent ones', async () => {
  const sent = answerWith((operation) =>
    pushCodeOf(operation) === '123456' ? { data: { business: null } } : stale(),
  );
  let approve: ((result: StepUpResult) => void) | undefined;
  const getStepUpToken = jest.fn(
    () => new Promise<StepUpResult>((resolve) => void (approve = resolve)),
  );
  const ask = aClient(aSession({ getStepUpToken }));

  // With no step-up under way, a silent operation doesn't start one and gets the refusal back.
  expect((await ask({ silent: true })).errors).toHaveLength(1);
  expect(getStepUpToken).not.toHaveBeenCalled();

  const waiting = [ask(), ask(), ask()];
  await until(() => approve);
  waiting.push(ask({ silent: true }));
  // One silent request, three waiting ones and the second silent one make five. Approval before
  // that could end the step-up too early for the last one to join it.
  await until(() => sent.length === 5);
  approve?.({ pushCode: '123456' });

  for (const { errors } of await Promise.all(waiting)) expect(errors).toBeUndefined();
  expect(getStepUpToken).toHaveBeenCalledTimes(1);
  // The first silent request was sent once, the other four operations twice each: nine in all.
  expect(sent).toHaveLength(1 + 2 * 4);
});

test('a cancelled step-up fails the operation silently, and the next one may ask again', async () => {
  const warn = jest.spyOn(Observability.logger, 'warn');
  answerWith(stale);
  const getStepUpToken = jest.fn(async () => {
    throw new AuthChallengeCancelledError('User cancelled step up flow during email mismatch');
  });
  const ask = aClient(aSession({ getStepUpToken }));

  expect(isUserAuthCancelled(await ask().catch((error) => error))).toBe(true);
  // This asks the user again because the link forgets a step-up when it fails as well as when it
  // succeeds.
  expect(isUserAuthCancelled(await ask().catch((error) => error))).toBe(true);
  expect(getStepUpToken).toHaveBeenCalledTimes(2);
  expect(warn.mock.calls.map(([entry]) => entry.message)).toEqual(
    Array(2).fill('User cancelled the auth challenge'),
  );
});

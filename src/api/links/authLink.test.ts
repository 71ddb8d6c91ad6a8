import { deviceSimulator } from '@ledgora/platform';
import { GetBusinessScopeDocument } from '#api/banking/business';
import { createBankingApolloClient } from '../clients/clients';
import { answerWith, rejectedToken } from '../testing/servers';
import { aSession, aToken } from '../testing/session';

afterEach(() => deviceSimulator.reset());

const tokenOf = ({ headers }: { headers: Headers }) => headers.get('authorization');
const forbidden = () => Response.json({}, { status: 403 });
const good = () => ({ data: { business: null } });

function aClient(session = aSession()) {
  const client = createBankingApolloClient(session);
  return () =>
    client.query({ query: GetBusinessScopeDocument, context: { queryDeduplication: false } });
}

test('ten operations with an expired token wait for one renewal', async () => {
  const sent = answerWith(good);
  const session = aSession({ getBearerToken: async () => aToken('old', -1) });
  const ask = aClient(session);
  await Promise.all(Array.from({ length: 10 }, ask));
  expect(session.identityClient.requestAccessAndUpdateToken).toHaveBeenCalledTimes(1);
  expect(sent.map(tokenOf)).toEqual(Array(10).fill('Bearer renewed 1'));
});

test('ten operations whose token is rejected share one renewal, and each is retried once', async () => {
  const sent = answerWith((operation) =>
    tokenOf(operation) === 'Bearer first' ? rejectedToken() : good(),
  );
  const session = aSession();
  await Promise.all(Array.from({ length: 10 }, aClient(session)));
  expect(session.identityClient.requestAccessAndUpdateToken).toHaveBeenCalledTimes(1);
  expect(sent.map(tokenOf)).toEqual([
    ...Array(10).fill('Bearer first'),
    ...Array(10).fill('Bearer renewed 1'),
  ]);
});

test.each([
  ['a renewed token that is rejected too', rejectedToken, 2, false],
  ['a 401 that blames no token', () => Response.json({}, { status: 401 }), 1, false],
  [
    'a list of errors that mentions TFA',
    () => Response.json({ errors: [{ message: '[TFA]' }] }, { status: 401 }),
    1,
    false,
  ],
  [
    'an account without two-step authentication',
    () => Response.json({ errors: '[TFA] enrolment is required' }, { status: 401 }),
    1,
    true,
  ],
])('%s fails the operation', async (_name, answer, requests, reportsMfa) => {
  const sent = answerWith(answer);
  const session = aSession();
  await expect(aClient(session)()).rejects.toThrow(
    reportsMfa ? 'MFA enrollment required' : 'status code 401',
  );
  expect(sent).toHaveLength(requests);
  expect(session.identityClient.lostAccessToDestinationAndThrow).toHaveBeenCalledTimes(
    reportsMfa ? 1 : 0,
  );
});

test('eight refusals in a row report lost access at the next one', async () => {
  const session = aSession();
  const { lostAccessToDestinationAndThrow } = session.identityClient;
  const ask = aClient(session);
  const askTimes = async (count: number) => {
    for (let i = 0; i < count; i++) await ask().catch(() => {});
  };

  answerWith(forbidden);
  await askTimes(4);
  answerWith(good);
  await ask();
  answerWith(forbidden);
  await askTimes(4);
  expect(lostAccessToDestinationAndThrow).not.toHaveBeenCalled();

  await askTimes(1);
  expect(lostAccessToDestinationAndThrow).toHaveBeenCalledWith(
    false,
    expect.anything(),
    '9 consecutive 403 on GetBusinessScope',
  );
  await askTimes(3);
  expect(lostAccessToDestinationAndThrow).toHaveBeenCalledTimes(1);
});

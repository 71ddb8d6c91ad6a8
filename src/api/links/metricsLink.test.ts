/*
 * Runs the metrics link above a stub server and checks that an attempt yields exactly one
 * histogram entry, whether it is answered, refused, broken off or left. The request is a mutation,
 * so the operation type is checked as well.
 */
import { ApolloLink, execute, Observable } from '@apollo/client';
import { Observability } from '@ledgora/observability';
import { BankingLockCardDocument } from '#api/banking/cards';
import { refusal } from '../testing/servers';
import { createMetricsLink } from './metricsLink';

afterEach(() => jest.restoreAllMocks());

/**
 * The details lie on the error itself, without a `networkError` around them.
 */
const failed = (details: object) => Object.assign(new Error('failed'), details);
/**
 * It never emits or ends, so only the unsubscribing below can finish this attempt.
 */
const silence = new Observable<never>(() => {});

test.each([
  ['an answer', Observable.of({ data: {} }), { status: 'successful', errorCode: 'none' }],
  [
    'a refusal in the answer',
    Observable.of({ errors: [refusal('STALE_AUTHENTICATION')] }),
    { status: 'failed', errorCode: 'STALE_AUTHENTICATION' },
  ],
  [
    'a refused request',
    failed({ statusCode: 403, result: { errors: [refusal('shop_with_no_banking_access')] } }),
    { status: 'failed', errorCode: 'shop_with_no_banking_access', statusCode: 403 },
  ],
  ['no connection', failed({}), { status: 'failed', errorCode: 'unknown' }],
  ['a screen that was left', silence, { status: 'cancelled', errorCode: 'none' }],
])('%s is measured once', async (_name, outcome, attributes) => {
  const recordHistogram = jest.spyOn(Observability.meter, 'recordHistogram');
  const server = new ApolloLink(() =>
    outcome instanceof Error ? new Observable((observer) => observer.error(outcome)) : outcome,
  );
  const link = createMetricsLink('banking').concat(server);
  // Without an error handler, the observable would report the failure as uncaught.
  const subscription = execute(link, { query: BankingLockCardDocument }).subscribe({
    error: () => {},
  });
  // Answers and failures arrive before the unsubscribing, which must then add no second, cancelled
  // entry.
  await new Promise(setImmediate);
  subscription.unsubscribe();

  expect(recordHistogram.mock.calls).toEqual([
    [
      {
        name: 'cofferly_graphql_request_status',
        value: expect.any(Number),
        attributes: {
          queryName: 'BankingLockCard',
          operationType: 'mutation',
          clientType: 'banking',
          statusCode: 0,
          ...attributes,
        },
      },
    ],
  ]);
});

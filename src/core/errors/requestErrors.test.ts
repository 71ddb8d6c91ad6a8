import { ApolloError } from '@apollo/client';
import { NetworkError } from '@ledgora/identity';
import { isNetworkError, isPaymentRequiredError, isServerError } from './requestErrors';

const withStatus = (statusCode: number) => Object.assign(new Error('refused'), { statusCode });
const within = (networkError: Error | null) => new ApolloError({ networkError });
const lost = new TypeError('Network request failed');

test.each<[string, unknown, string | undefined]>([
  ['a 503 within a GraphQL error', within(withStatus(503)), 'server'],
  ['a bare 500', withStatus(500), 'server'],
  ['a 500 beside an empty network error', { statusCode: 500, networkError: null }, 'server'],
  ['a 402 within a GraphQL error', within(withStatus(402)), 'payment'],
  ['a 404', withStatus(404), undefined],
  ['a lost connection', within(lost), 'network'],
  ['a time-out', new TypeError('Network request timed out'), 'network'],
  ['the identity client without a connection', new NetworkError(lost, 'token'), 'network'],
  ['an aborted request', new DOMException('gone', 'AbortError'), 'network'],
  ['a mistake in the app', new TypeError('Network request failed.'), undefined],
  ['refused fields alone', new ApolloError({ graphQLErrors: [{ message: 'no' }] }), undefined],
  ['no error', null, undefined],
  ['a text', 'Network request failed', undefined],
])('%s', (_name, error, kind) => {
  expect({
    server: isServerError(error),
    payment: isPaymentRequiredError(error),
    network: isNetworkError(error),
  }).toEqual({ server: false, payment: false, network: false, ...(kind && { [kind]: true }) });
});

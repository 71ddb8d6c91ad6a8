import { ApolloError } from '@apollo/client';
import { LoggedOutError } from '@ledgora/identity';
import {
  AuthChallengeCancelledError,
  isAccessDenied,
  isAuthError,
  isForbiddenError,
  isMissingPermissionError,
  isShopWithNoBankingAccessError,
  isUserAuthCancelled,
} from './authErrors';

const refusal = (code: string) => ({ message: code, extensions: { code } });
const answered = (statusCode: number, ...codes: string[]) =>
  new ApolloError({
    networkError: Object.assign(new Error('refused'), {
      statusCode,
      result: { errors: codes.map(refusal) },
    }),
  });

const predicates = {
  isAuthError,
  isForbiddenError,
  isMissingPermissionError,
  isShopWithNoBankingAccessError,
  isAccessDenied,
  isUserAuthCancelled,
};

test.each<[string, unknown, (keyof typeof predicates)[]]>([
  ['a 401', answered(401), ['isAuthError', 'isAccessDenied']],
  ['a 402', answered(402), ['isAccessDenied']],
  ['a 500', answered(500), []],
  [
    'a login that has ended meanwhile',
    new ApolloError({ networkError: new LoggedOutError() }),
    ['isAccessDenied'],
  ],
  ['a 403', answered(403), ['isAuthError', 'isForbiddenError', 'isAccessDenied']],
  [
    'a shop without banking',
    answered(403, 'shop_with_no_banking_access'),
    ['isShopWithNoBankingAccessError', 'isAccessDenied'],
  ],
  [
    'a permission that is missing',
    new ApolloError({ graphQLErrors: [refusal('MISSING_PERMISSION')] }),
    ['isMissingPermissionError', 'isAccessDenied'],
  ],
  [
    'a permission that is missing beside a fault',
    new ApolloError({ graphQLErrors: [refusal('MISSING_PERMISSION'), refusal('TIMEOUT')] }),
    ['isMissingPermissionError'],
  ],
  [
    'a challenge that was cancelled while an operation waited',
    new ApolloError({ networkError: new AuthChallengeCancelledError('cancelled') }),
    ['isAuthError', 'isUserAuthCancelled'],
  ],
  ['a text', '403', []],
  ['nothing', undefined, []],
])('%s', (_name, error, expected) => {
  const names = Object.keys(predicates) as (keyof typeof predicates)[];
  expect(names.filter((name) => predicates[name](error))).toEqual(expected);
});

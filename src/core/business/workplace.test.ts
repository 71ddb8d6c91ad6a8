import { ApolloError } from '@apollo/client';
import { createStore } from 'jotai';
import { isShopWithNoBankingAccessError } from '#core/errors';
import { learnState, workplaceState } from './workplace';

const refusal = (code?: string) => {
  const networkError = Object.assign(new Error('Received status code 403'), {
    name: 'ServerError',
    statusCode: 403,
    result: { errors: code ? [{ extensions: { code } }] : [] },
    response: Response.json({}),
  });
  return new ApolloError({ networkError });
};

test('an equal answer changes nothing, but another refusal with the same message does', () => {
  const store = createStore();
  const learn = (error?: Error) => {
    const data = error ? undefined : { userPermissions: [], hasInitiatedOnboardingToBanking: true };
    store.set(learnState, {}, { core: { data, error } });
    return store.get(workplaceState);
  };
  expect(learn()).toBe(learn());
  learn(refusal());
  const { core } = learn(refusal('shop_with_no_banking_access'));
  expect(isShopWithNoBankingAccessError(core?.error)).toBe(true);
});

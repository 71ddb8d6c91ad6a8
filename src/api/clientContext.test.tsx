import { deviceSimulator } from '@ledgora/platform';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { PropsWithChildren } from 'react';
import { useGetAccountV3SuspenseQuery, useGetWalletV3Query } from '#api/banking/accounts';
import { useCreateEphemeralKeyMutation } from '#api/banking/cards';
import { BankingApolloClientProvider, skipToken } from './banking/context';
import { useOptionalBankingDrovanneProxyApolloClient } from './bankingDrovanneProxy/context';
import { createBankingApolloClient } from './clients/clients';
import { answerWith, connectBank } from './testing/servers';
import { aSession } from './testing/session';

afterEach(() => deviceSimulator.reset());

const client = createBankingApolloClient(aSession());
const wrapper = ({ children }: PropsWithChildren) => (
  <BankingApolloClientProvider client={client}>{children}</BankingApolloClientProvider>
);

test('queries use the client of their context, even if the caller passes another one', async () => {
  const { sent } = connectBank();
  const lent = createBankingApolloClient(
    aSession({ getDestinationDomain: () => 'other.ledgora.localhost' }),
  );
  const { result } = renderHook(() => useGetWalletV3Query({ client: lent }), { wrapper });
  await waitFor(() => expect(result.current.data?.business?.bankAccounts).toBeDefined());
  expect(sent.map(({ address }) => address)).toEqual([
    'POST harbor.ledgora.localhost/admin/banking/graphql?operation=GetWalletV3',
  ]);
});

test('the key for a card’s details does not stay in the cache', async () => {
  const ephemeralKey = { __typename: 'EphemeralKey', id: 'k1', rawJson: '{"secret":"s3cret"}' };
  answerWith(() => ({ data: { createEphemeralKey: { ephemeralKey, userErrors: [] } } }));
  const { result } = renderHook(() => useCreateEphemeralKeyMutation(), { wrapper });
  const { data } = await act(() => result.current[0]({ variables: { cardId: '1' } }));
  expect(data?.createEphemeralKey?.ephemeralKey?.rawJson).toBe(ephemeralKey.rawJson);
  expect(JSON.stringify(client.extract())).not.toContain('s3cret');
});

test('a skipped suspense query sends nothing, and neither needs variables nor suspends', () => {
  const { sent } = connectBank();
  const { result } = renderHook(() => useGetAccountV3SuspenseQuery(skipToken), { wrapper });
  expect(result.current.data).toBeUndefined();
  expect(sent).toEqual([]);
});

test('without a provider, only the optional accessor works', () => {
  jest.spyOn(console, 'error').mockImplementation();
  expect(() => renderHook(() => useGetWalletV3Query())).toThrow(
    'BankingApolloClientProvider is missing in the component tree. Wrap your component with <BankingApolloClientProvider>.',
  );
  const { result } = renderHook(() => useOptionalBankingDrovanneProxyApolloClient());
  expect(result.current).toBeNull();
});

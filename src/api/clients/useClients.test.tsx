import { AdminAuth } from '@ledgora/admin-auth';
import { I18nContext, I18nManager } from '@ledgora/i18n';
import { Account } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { deviceSimulator } from '@ledgora/platform';
import { act, renderHook } from '@testing-library/react-native';
import { Provider as AtomStoreProvider, createStore } from 'jotai';
import type { PropsWithChildren } from 'react';
import { GetWalletV3Document } from '#api/banking/accounts';
import { BankingLockCardDocument } from '#api/banking/cards';
import { StepUpContext, VendrixIdentityContext } from '#core/account';
import {
  BusinessContextProvider,
  type BusinessPublicUuid,
  useActiveShop,
  useSelectedBusiness,
} from '#core/business';
import { BUSINESS_ENTITY_PICKER_ENABLED_FLAG, deviceFlagOverridesState } from '#core/flags';
import { AdminApolloClientProvider } from '../admin/context';
import { BankingApolloClientProvider } from '../banking/context';
import { BankingPublicApolloClientProvider } from '../bankingPublic/context';
import { answerWith, connectBank, refusal } from '../testing/servers';
import { aSession } from '../testing/session';
import { useClearAllApolloStores } from './clearStores';
import { createAdminApolloClient } from './clients';
import { useActiveBankingClient } from './useClients';

afterEach(() => {
  deviceSimulator.reset();
  jest.restoreAllMocks();
});

const harbor = {
  businessId: 'b-1' as BusinessPublicUuid,
  businessName: 'Harbor Goods',
  shopDomain: 'harbor.example',
};

async function renderSession(getStepUpToken = async () => ({})) {
  const store = createStore();
  const { identityClient } = aSession();
  const userInfo = { sub: 'mara', email: 'owner@harbor.example', tfaEnabled: true };
  const account = new Account({ token: null, userInfo, isSharedDevice: false });
  let identity = {
    account,
    identityClient,
    setAccount() {},
    sessionId: '1',
    setSessionId() {},
    adminAuth: new AdminAuth(identityClient, {
      version: '',
      runOnDebugServer: false,
      destinationsUrl: '',
      signUpUrl: '',
      scopes: [],
    }),
  };
  let i18n = new I18nManager({ locale: 'en-US', currency: 'usd' });
  const wrapper = ({ children }: PropsWithChildren) => (
    <AtomStoreProvider store={store}>
      <I18nContext value={i18n}>
        <BusinessContextProvider>
          <VendrixIdentityContext value={identity}>
            <StepUpContext value={() => ({ getStepUpToken })}>{children}</StepUpContext>
          </VendrixIdentityContext>
        </BusinessContextProvider>
      </I18nContext>
    </AtomStoreProvider>
  );
  const useScreen = () => ({
    client: useActiveBankingClient(),
    ...useSelectedBusiness(),
    ...useActiveShop(),
  });
  const session = renderHook(useScreen, { wrapper });
  // Waits until the device flags have been read from storage.
  await act(async () => {});
  const setLocale = (locale: string) => {
    i18n = new I18nManager({ locale, currency: 'usd' });
    session.rerender(undefined);
  };
  /** The user logs out and in again. */
  const signInAgain = () => {
    identity = { ...identity, sessionId: '2' };
    session.rerender(undefined);
  };
  return { ...session, store, setLocale, signInAgain };
}

test('businesses and languages share one client', async () => {
  const { sent } = connectBank();
  const { result, setLocale, unmount } = await renderSession();
  const { client } = result.current;
  const ask = () => client.query({ query: GetWalletV3Document });

  await expect(ask()).rejects.toThrow('"GetWalletV3" has no business public UUID');
  for (const [businessId, locale] of [
    ['b-1', 'en-US'],
    ['b-2', 'fr-CA'],
  ] as const) {
    act(() =>
      result.current.setSelectedBusiness({
        ...harbor,
        businessId: businessId as BusinessPublicUuid,
      }),
    );
    setLocale(locale);
    await ask();
  }
  expect(result.current.client === client).toBe(true);
  expect(sent.map(({ address, headers }) => [address, headers.get('accept-language')])).toEqual([
    [expect.stringContaining('/banking/businesses/b-1/graphql'), 'en-US'],
    [expect.stringContaining('/banking/businesses/b-2/graphql'), 'fr-CA'],
  ]);

  const stop = jest.spyOn(client, 'stop');
  unmount();
  expect(stop).toHaveBeenCalled();
});

test('a request that waits for a step-up is not sent in the next login', async () => {
  const sent = answerWith(() => ({ errors: [refusal('STALE_AUTHENTICATION')] }));
  const { result, signInAgain } = await renderSession(async () => {
    act(() => signInAgain());
    return {};
  });
  act(() => result.current.setSelectedBusiness(harbor));
  const lock = { mutation: BankingLockCardDocument, variables: { cardId: '1' } };
  await expect(result.current.client.mutate(lock)).rejects.toThrow('Account logged out.');
  expect(sent).toHaveLength(1);
});

test('without the business picker, requests are about the active shop', async () => {
  const { sent } = connectBank();
  const { result, store } = await renderSession();
  const withPicker = result.current.client;
  await act(async () => {
    await store.set(deviceFlagOverridesState, { [BUSINESS_ENTITY_PICKER_ENABLED_FLAG]: false });
    result.current.switchActiveShop({ shopDomain: 'harbor.ledgora.localhost' });
  });
  const { client } = result.current;
  await client.query({ query: GetWalletV3Document });
  expect(sent[0]?.address).toContain('harbor.ledgora.localhost/admin/banking/graphql');

  client.writeQuery({ query: GetWalletV3Document, data: { business: null } });
  await act(async () => store.set(deviceFlagOverridesState, {}));
  expect(result.current.client === withPicker).toBe(true);
  expect(client.readQuery({ query: GetWalletV3Document })).toBeNull();
});

test('a logout clears every cache once, even if one of them fails', async () => {
  const logged = jest.spyOn(Observability.logger, 'error');
  const [shared, failing] = [aSession(), aSession()].map(createAdminApolloClient);
  if (!shared || !failing) throw new Error();
  const clearStore = jest.spyOn(shared, 'clearStore');
  jest.spyOn(failing, 'clearStore').mockRejectedValue('the disk is full');

  const wrapper = ({ children }: PropsWithChildren) => (
    <AdminApolloClientProvider client={failing}>
      <BankingApolloClientProvider client={shared}>
        <BankingPublicApolloClientProvider client={shared}>
          {children}
        </BankingPublicApolloClientProvider>
      </BankingApolloClientProvider>
    </AdminApolloClientProvider>
  );
  const { result } = renderHook(useClearAllApolloStores, { wrapper });
  await result.current({ tags: ['logout'] });

  expect(clearStore).toHaveBeenCalledTimes(1);
  expect(logged.mock.calls.map(([{ tags, message, error }]) => [tags, message, error])).toEqual([
    [['logout'], 'Exception during Apollo clearStore', new Error('the disk is full')],
  ]);
});

import { useI18n } from '@ledgora/i18n';
import { coerceThrowableToError, Observability } from '@ledgora/observability';
import { appState } from '@ledgora/platform';
import { type RefObject, useEffect, useRef, useState } from 'react';
import { useIdentityContext, useStepUp } from '#core/account';
import { useCurrentWorkplace } from '#core/business';
import { useIsBusinessEntityPickerEnabled, useUnstableCanaryEnabled } from '#core/flags';
import type { GraphQLClient } from '../clientContext';
import type { ClientConfig } from './clientConfig';
import {
  createAdminApolloClient,
  createBankingApolloClient,
  createBankingBusinessApolloClient,
  createBankingDrovanneProxyApolloClient,
  createBankingPublicApolloClient,
} from './clients';
import { forgetReadings } from './forgetReadings';
import { getRequiredBankingBusinessPublicUuid, getShopApiHost } from './hosts';
import { getBankingUserToken, getCoreAccessToken } from './tokens';

export function useAdminClient() {
  const config = useShopConfig();
  return useClient(() => createAdminApolloClient(config));
}

export function useBankingClient() {
  const config = useShopConfig();
  const stepUp = useStepUpConfig();
  return useClient(() => createBankingApolloClient(Object.assign(config, stepUp)));
}

export function useBankingDrovanneProxyClient() {
  const config = useShopConfig();
  const workplace = useCurrentWorkplace();
  const getBusinessPublicUuid = () =>
    getRequiredBankingBusinessPublicUuid(workplace().scope?.data?.publicUuid);
  return useClient(() =>
    createBankingDrovanneProxyApolloClient(Object.assign(config, { getBusinessPublicUuid })),
  );
}

export function useBankingPublicClient() {
  const config = useUserConfig();
  return useClient(() => createBankingPublicApolloClient(config));
}

export function useBankingBusinessClient() {
  const config = useUserConfig();
  const stepUp = useStepUpConfig();
  const workplace = useCurrentWorkplace();
  const getBusinessPublicUuid = () => workplace().selectedBusiness?.businessId;
  return useClient(() =>
    createBankingBusinessApolloClient(Object.assign(config, stepUp, { getBusinessPublicUuid })),
  );
}

/** The client of the banking screens: for the selected business, or for the active shop's. */
export function useActiveBankingClient(): GraphQLClient {
  const shopClient = useBankingClient();
  const businessClient = useBankingBusinessClient();
  const isPickerEnabled = useIsBusinessEntityPickerEnabled();

  useEffect(() => {
    if (!isPickerEnabled) return;
    shopClient.clearStore().catch((reason) =>
      Observability.logger.error({
        tags: ['useActiveBankingClient'],
        message:
          'Exception clearing shop-scoped Banking store after activating the business client',
        error: coerceThrowableToError(reason),
      }),
    );
  }, [shopClient, isPickerEnabled]);

  return isPickerEnabled ? businessClient : shopClient;
}

/** Creates the client at the first render and stops it when the component unmounts. */
function useClient(create: () => GraphQLClient) {
  const [client] = useState(create);
  useEffect(() => () => client.stop(), [client]);
  useEffect(() => appState.onMemoryWarning(() => forgetReadings(client)), [client]);
  return client;
}

/** Client settings for requests about the active shop. */
function useShopConfig() {
  const session = useSession();
  const workplace = useCurrentWorkplace();
  return clientConfig(session, {
    getDestinationDomain() {
      const host = getShopApiHost(workplace().shopDomain);
      if (!host) throw new Error('Shop domain is not set yet');
      return host;
    },
    getBearerToken: ({ sessionId, destinationDomain }) =>
      getCoreAccessToken({ ...sessionOf(sessionId, session), shopDomain: destinationDomain }),
  });
}

/** Client settings for requests about the user, whatever shop is active. */
function useUserConfig() {
  const session = useSession();
  return clientConfig(session, {
    getDestinationDomain: () => '',
    getBearerToken: ({ sessionId }) => getBankingUserToken(sessionOf(sessionId, session)),
  });
}

type Session = ReturnType<typeof useSession>['current'];

function useSession() {
  const { account, sessionId, identityClient } = useIdentityContext();
  const [{ locale }] = useI18n();
  const isCanary = useUnstableCanaryEnabled();
  return useLatest({ account, sessionId, identityClient, locale, isCanary });
}

/**
 * Has no account once that login has ended, so that a request of the former login never gets the
 * token of the next.
 */
const sessionOf = (sessionId: string | undefined, { current }: RefObject<Session>) =>
  current.sessionId === sessionId ? current : { ...current, account: undefined };

const clientConfig = (
  session: RefObject<Session>,
  scope: Pick<ClientConfig, 'getDestinationDomain' | 'getBearerToken'>,
): ClientConfig => ({
  ...scope,
  get identityClient() {
    return session.current.identityClient;
  },
  getSessionId: () => session.current.sessionId,
  getAcceptLanguage: () => session.current.locale,
  getUseUnstableCanary: () => session.current.isCanary,
});

function useStepUpConfig() {
  const stepUp = useLatest(useStepUp());
  const { account } = useIdentityContext();
  const user = useLatest(account?.userInfo);
  return {
    getStepUpToken: (pushAvailable: boolean) => stepUp.current.getStepUpToken(pushAvailable),
    hasTfa: () => !!user.current?.tfaEnabled,
  };
}

/**
 * Written during the render: child screens send their first requests before any effect runs here.
 */
function useLatest<T>(value: T) {
  const latest = useRef(value);
  latest.current = value;
  return latest;
}

import { AdminAuth } from '@ledgora/admin-auth';
import { useI18n } from '@ledgora/i18n';
import { type Account, IdentityClient, StorageType } from '@ledgora/identity';
import { Observability } from '@ledgora/observability';
import { type PropsWithChildren, useEffect, useMemo, useState } from 'react';
import {
  AdminApolloClientProvider,
  BankingApolloClientProvider,
  BankingDrovanneProxyApolloClientProvider,
  BankingPublicApolloClientProvider,
  useActiveBankingClient,
  useAdminClient,
  useBankingDrovanneProxyClient,
  useBankingPublicClient,
} from '#api';
import { StepUpContext, VendrixIdentityContext } from '#core/account';
import {
  ADMIN_AUTH_SCOPES,
  DESTINATIONS_API_VERSION,
  getDestinationsUrl,
  getSignUpUrl,
  IDENTITY_SERVICE_APPS,
  OAUTH_CONFIG,
  ProdClientId,
  userAgentForAPI,
} from '#core/settings';
import { KickoutManager } from './logout/KickoutManager';
import { PushAuthorizationBinder, PushAuthorizationSetup } from './push/PushAuthorizationSetup';
import { TfaEnrollmentPrompt } from './step-up/TfaEnrollmentPrompt';
import { useIdentityStepUp } from './step-up/useIdentityStepUp';
import { identityStrings } from './strings';

/**
 * One pair for the whole process, even if Android recreates the app. With two identity clients, one would refresh
 * with tokens that the other has already used, and neither would know the other's accounts.
 */
let clients: ReturnType<typeof createClients> | undefined;
function clientsOfProcess() {
  clients ??= createClients();
  return clients;
}
/** For tests: simulates a new process. */
export function forgetClients() {
  clients = undefined;
}

/** The texts of the system's biometric prompt, in the present language. */
let prompt = { title: '', subtitle: '', cancel: '' };

/** Provides the signed-in account and the API clients that use it. */
export function VendrixIdentityProvider({ children }: PropsWithChildren) {
  const [i18n] = useI18n(identityStrings);
  prompt = {
    title: i18n.translate('biometricAuthenticationPrompt.title'),
    subtitle: i18n.translate('biometricAuthenticationPrompt.subtitle'),
    cancel: i18n.translate('biometricAuthenticationPrompt.cancel'),
  };
  const [{ identityClient, adminAuth }] = useState(clientsOfProcess);
  const [account, setAccount] = useState<Account>();
  const [sessionId, setSessionId] = useState<string>();
  useEffect(() => forwardAnalytics(identityClient), [identityClient]);
  // A login that began before Android recreated the app has lost its screen, and may never be answered.
  useEffect(() => identityClient.leaveLogin(), [identityClient]);

  const identity = useMemo(
    () => ({ account, setAccount, sessionId, setSessionId, identityClient, adminAuth }),
    [account, sessionId, identityClient, adminAuth],
  );
  return (
    <VendrixIdentityContext value={identity}>
      <PushAuthorizationSetup>
        <StepUpContext value={useIdentityStepUp}>
          <ApiClients>
            <PushAuthorizationBinder />
            <KickoutManager>{children}</KickoutManager>
            <TfaEnrollmentPrompt />
          </ApiClients>
        </StepUpContext>
      </PushAuthorizationSetup>
    </VendrixIdentityContext>
  );
}

const ApiClients = ({ children }: PropsWithChildren) => (
  <AdminApolloClientProvider client={useAdminClient()}>
    <BankingApolloClientProvider client={useActiveBankingClient()}>
      <BankingPublicApolloClientProvider client={useBankingPublicClient()}>
        <BankingDrovanneProxyApolloClientProvider client={useBankingDrovanneProxyClient()}>
          {children}
        </BankingDrovanneProxyApolloClientProvider>
      </BankingPublicApolloClientProvider>
    </BankingApolloClientProvider>
  </AdminApolloClientProvider>
);

function createClients() {
  const userAgent = userAgentForAPI();
  const identityClient = new IdentityClient({
    buildType: 'production',
    identityUrl: OAUTH_CONFIG.issuer,
    identityOAuthConfig: {
      clientConfig: { clientId: ProdClientId },
      redirectUrl: OAUTH_CONFIG.redirectUrl,
      scopes: IDENTITY_SERVICE_APPS['banking-mobile-ios'].scopes,
    },
    userAgent,
    storageType: StorageType.InMemory,
    get accountBiometricAuthenticationOptions() {
      return { prompt };
    },
  });
  const adminAuth = new AdminAuth(identityClient, {
    version: DESTINATIONS_API_VERSION,
    runOnDebugServer: false,
    scopes: ADMIN_AUTH_SCOPES,
    destinationsUrl: getDestinationsUrl(),
    signUpUrl: getSignUpUrl(),
    customHeaders: { 'User-Agent': userAgent },
  });
  return { identityClient, adminAuth };
}

const forwardAnalytics = (identityClient: IdentityClient) =>
  identityClient.addIdentityAnalyticEventListener(({ type, observePayload = {} }) => {
    const { attributes, value } = observePayload;
    if (!type) return;
    if (value === undefined) Observability.meter.increment({ name: type, attributes });
    else Observability.meter.recordHistogram({ name: type, attributes, value });
  });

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
import { isUserAuthCancelled } from '#core/errors';
import { NotifiableErrorInterceptor } from '#core/reports';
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
import { useIdentityStepUp } from './step-up/useIdentityStepUp';
import { identityStrings } from './strings';

NotifiableErrorInterceptor.Instance().isUserAuthCancelled = isUserAuthCancelled;

/**
 * The process has one pair, however often Android has the whole app drawn anew. Of two clients one
 * would renew with tokens that the other has spent, and neither knows whom the other one holds.
 */
let clients: ReturnType<typeof createClients> | undefined;
function clientsOfProcess() {
  clients ??= createClients();
  return clients;
}
/** As when a process begins. */
export function forgetClients() {
  clients = undefined;
}

/** The words of the phone's own prompt, in the language of the moment in which it opens. */
let prompt = { title: '', subtitle: '', cancel: '' };

/** Holds who is signed in, and lets everything inside speak to the servers in their name. */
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
  // Who waited for one when the app was drawn before is gone, and its answer may never come.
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

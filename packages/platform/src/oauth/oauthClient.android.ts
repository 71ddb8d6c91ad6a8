import { type AuthConfiguration, authorize } from 'react-native-app-auth';
import { http } from '../http/http';
import type { OAuthClient, OAuthRequest, OAuthResult } from './oauthClient';

const configuration = ({ extraParameters, extraHeaders, ...request }: OAuthRequest) =>
  ({
    issuer: request.issuer,
    clientId: request.clientId,
    redirectUrl: request.redirectUrl,
    scopes: request.scopes,
    useNonce: request.useNonce,
    usePKCE: true,
    dangerouslyAllowInsecureHttpRequests: request.dangerouslyAllowInsecureHttpRequests,
    warmAndPrefetchChrome: request.warmAndPrefetchChrome,
    androidTrustedWebActivity: request.androidTrustedWebActivity,
    iosPrefersEphemeralSession: request.iosPrefersEphemeralSession,
    additionalParameters: extraParameters,
    customHeaders: extraHeaders && {
      authorize: { ...extraHeaders.common, ...extraHeaders.authorize },
      token: { ...extraHeaders.common, ...extraHeaders.token },
    },
  }) as AuthConfiguration;

/** Whether the service answers with an error, so that the connection isn't to blame. */
const isFailing = (issuer: string) =>
  http.fetch(`${issuer}/.well-known/openid-configuration`, { timeout: 5000 }).then(
    ({ ok }) => !ok,
    () => false,
  );

async function rethrow(error: Error & { code?: string }, { issuer }: OAuthRequest): Promise<never> {
  // A link or notification that the user opens during the login closes its browser. The library doesn't report that as
  // cancelled.
  if (error.message === 'Data intent is null') error.message = 'User cancelled flow';
  // To the library an error status of the service is a network error, too.
  const isUnclear =
    error.code === 'service_configuration_fetch_error' && error.message === 'Network error';
  if (isUnclear && (await isFailing(issuer))) error.message = 'Server error';
  throw error;
}

export const oauthClient: OAuthClient = {
  /**
   * Does nothing: the library's own function blocks all native modules until the service has
   * answered, and forever if it can't be reached. `authorize` fetches the configuration without
   * that.
   */
  async prefetchConfiguration() {},
  async authorize(request): Promise<OAuthResult> {
    const { authorizeAdditionalParameters, ...tokens } = await authorize(
      configuration(request),
    ).catch((error) => rethrow(error, request));
    return { ...tokens, authorizeParameters: authorizeAdditionalParameters };
  },
};

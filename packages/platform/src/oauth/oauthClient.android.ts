import { type AuthConfiguration, authorize } from 'react-native-app-auth';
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

/**
 * Who fetches a code from another app and comes back by this app's icon finds the login's browser
 * closed by the system. The library doesn't call that broken off.
 */
function rethrow(error: Error): never {
  if (error.message === 'Data intent is null') error.message = 'User cancelled flow';
  throw error;
}

export const oauthClient: OAuthClient = {
  /**
   * Nothing: the library's own holds up every native module until the service has answered, and for
   * ever when it can't be reached. `authorize` fetches the same without that.
   */
  async prefetchConfiguration() {},
  async authorize(request): Promise<OAuthResult> {
    const { authorizeAdditionalParameters, ...tokens } = await authorize(
      configuration(request),
    ).catch(rethrow);
    return { ...tokens, authorizeParameters: authorizeAdditionalParameters };
  },
};

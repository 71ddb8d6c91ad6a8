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

export const oauthClient: OAuthClient = {
  /**
   * Nothing: the library's own holds up every native module until the service has answered, and for
   * ever when it can't be reached. `authorize` fetches the same without that.
   */
  async prefetchConfiguration() {},
  async authorize(request): Promise<OAuthResult> {
    const { authorizeAdditionalParameters, ...tokens } = await authorize(configuration(request));
    return { ...tokens, authorizeParameters: authorizeAdditionalParameters };
  },
};

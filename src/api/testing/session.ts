import { AccessToken, type IdentityClient, LoggedOutError, LogoutMarker } from '@ledgora/identity';
import type { BankingClientConfig, BusinessClientConfig } from '../clients/clientConfig';

export const aToken = (value: string, secondsLeft = 1800) =>
  new AccessToken(
    {
      accountUuid: 'mara',
      accessToken: value,
      accessTokenExpirationDate: Date.now() + secondsLeft * 1000,
    },
    { audience: 'banking', scopes: [] },
    new LogoutMarker(),
  );

/** A session whose token "first" is renewed to "renewed 1", "renewed 2", … */
export function aSession(overrides: Partial<BankingClientConfig & BusinessClientConfig> = {}) {
  let renewals = 0;
  const identityClient = {
    requestAccess: jest.fn(async () => aToken('first')),
    requestAccessAndUpdateToken: jest.fn(async (token: AccessToken) => {
      if (!token.value) throw new LoggedOutError();
      renewals += 1;
      return aToken(`renewed ${renewals}`);
    }),
    lostAccessToDestinationAndThrow: jest.fn(async (isMfa: boolean) => {
      throw new Error(isMfa ? 'MFA enrollment required' : 'Audience kickout occured');
    }),
    isImpersonating: () => false,
  };
  return {
    identityClient: identityClient as typeof identityClient & IdentityClient,
    getBearerToken: async () => aToken('first'),
    getSessionId: () => 'session',
    getDestinationDomain: () => 'harbor.ledgora.localhost',
    getAcceptLanguage: () => 'en-US',
    getUseUnstableCanary: () => false,
    getStepUpToken: async () => ({}),
    hasTfa: () => true,
    getBusinessPublicUuid: () => 'b-1',
    ...overrides,
  };
}

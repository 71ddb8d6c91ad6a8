import type { AccessToken, IdentityClient } from '@ledgora/identity';
import type { StepUp } from '#core/account';
import type { Origin } from '../links/originLink';

/**
 * What a client asks for at every request. It is built once, so these answer with the values of the
 * latest render; the client must not read them while it is being built.
 */
export interface ClientConfig {
  /** Names the present login. The next one has another name, also when the same person signs in. */
  getSessionId(): string | undefined;
  /** Host of the shop that the person works in; throws while there is none. */
  getDestinationDomain(): string;
  /** The token of a request, for the login and the shop for which it was begun. */
  getBearerToken(origin: Origin): Promise<AccessToken>;
  readonly identityClient: IdentityClient;
  getAcceptLanguage(): string;
  getUseUnstableCanary(): boolean;
}

export interface BankingClientConfig extends ClientConfig {
  getStepUpToken: StepUp['getStepUpToken'];
  /** Whether the signed-in person has two-step authentication on. */
  hasTfa(): boolean;
}

export interface BusinessClientConfig {
  getBusinessPublicUuid(): string | undefined;
}

import type { AccessToken, IdentityClient } from '@ledgora/identity';
import type { StepUp } from '#core/account';
import type { Origin } from '../links/originLink';

/**
 * What a client asks for at every request. The client is created once, so these functions return
 * the values of the latest render; the client must not call them while it is being created.
 */
export interface ClientConfig {
  /**
   * The id of the present login. The next login has another one, also when the same user signs in.
   */
  getSessionId(): string | undefined;
  /** The host of the active shop; throws while there is none. */
  getDestinationDomain(): string;
  /** The access token for the login and the shop in which the request began. */
  getBearerToken(origin: Origin): Promise<AccessToken>;
  readonly identityClient: IdentityClient;
  getAcceptLanguage(): string;
  getUseUnstableCanary(): boolean;
}

export interface BankingClientConfig extends ClientConfig {
  getStepUpToken: StepUp['getStepUpToken'];
  /** Whether the user has two-step authentication on. */
  hasTfa(): boolean;
}

export interface BusinessClientConfig {
  getBusinessPublicUuid(): string | undefined;
}

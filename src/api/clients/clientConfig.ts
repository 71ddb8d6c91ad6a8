import type { AccessToken, IdentityClient } from '@ledgora/identity';
import type { StepUp } from '#core/account';

/**
 * What a client asks for at every request. It is built once, so these answer with the values of the
 * latest render; the client must not read them while it is being built.
 */
export interface ClientConfig {
  /** Host of the shop that the person works in; throws while there is none. */
  getDestinationDomain(): string;
  getBearerToken(): Promise<AccessToken>;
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

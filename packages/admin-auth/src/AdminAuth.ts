import { type Account, type IdentityClient, ServerError } from '@ledgora/identity';
import type { AdminAuthOptions } from './config';
import { DestinationsApi, type DestinationsEvent } from './DestinationsApi';
import type { Destination } from './destinations';
import { SignUpApi, type StoreCreationEvent } from './SignUpApi';
import type { CreateStoreInput } from './storeCreation';
import { getDestinationResourceUrl, getDestinationResourceUrlFromShopDomain } from './urls';

interface AdminAuthEvents {
  destinations: DestinationsEvent;
  storeCreation: StoreCreationEvent;
}

/** The stores of a signed-in account, and access to the admin of each. */
export class AdminAuth {
  private readonly destinationsApi: DestinationsApi;
  private readonly signUpApi: SignUpApi;

  constructor(
    private readonly identityClient: IdentityClient,
    private readonly options: AdminAuthOptions,
  ) {
    this.destinationsApi = new DestinationsApi(identityClient, options);
    this.signUpApi = new SignUpApi(identityClient, options);
  }

  addEventListener<Kind extends keyof AdminAuthEvents>(
    kind: Kind,
    listener: (event: AdminAuthEvents[Kind]) => void,
  ): () => void {
    const { destinationsApi, signUpApi } = this;
    return kind === 'destinations'
      ? destinationsApi.addEventListener(listener as (event: DestinationsEvent) => void)
      : signUpApi.addEventListener(listener as (event: StoreCreationEvent) => void);
  }

  createStore = (input: CreateStoreInput) => this.signUpApi.createStore(input);

  getDestinationsConfig = () => this.destinationsApi.config;
  getSignUpConfig = () => this.signUpApi.config;

  getDestinations = (account: Account, failOnInvitePending = true) =>
    this.destinationsApi.getDestinations(account, failOnInvitePending);

  requestAccess = (
    destination: Destination,
    account: Account,
    scopes = this.options.scopes,
    forceRefresh = false,
  ) => this.requestToken(getDestinationResourceUrl(destination), account, scopes, forceRefresh);

  requestAccessShopDomain = (
    shopDomain: string,
    account: Account,
    scopes = this.options.scopes,
    forceRefresh = false,
  ) => {
    const url = getDestinationResourceUrlFromShopDomain(shopDomain);
    return this.requestToken(url, account, scopes, forceRefresh);
  };

  private async requestToken(
    destination: string,
    account: Account,
    scopes: string[],
    forceRefresh: boolean,
  ) {
    if (scopes.length === 0)
      throw new ServerError(
        -1,
        'There must be at least one scope',
        'Request access to get destination list in admin auth',
      );
    const audience = this.destinationsApi.config.coreAudienceId;
    return this.identityClient.requestAccess(
      account,
      { audience, scopes, destination },
      forceRefresh,
    );
  }
}

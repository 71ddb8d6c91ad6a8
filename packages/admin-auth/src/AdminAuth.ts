import { type Account, type IdentityClient, ServerError } from '@ledgora/identity';
import type { AdminAuthOptions } from './config';
import { DestinationsApi, type DestinationsEvent } from './DestinationsApi';
import type { Destination } from './destinations';
import { getDestinationResourceUrl, getDestinationResourceUrlFromShopDomain } from './urls';

/** The stores of a signed-in account, and access to the admin of each. */
export class AdminAuth {
  private readonly destinationsApi: DestinationsApi;

  constructor(
    private readonly identityClient: IdentityClient,
    private readonly options: AdminAuthOptions,
  ) {
    this.destinationsApi = new DestinationsApi(identityClient, options);
  }

  addEventListener = (_kind: 'destinations', listener: (event: DestinationsEvent) => void) =>
    this.destinationsApi.addEventListener(listener);

  getDestinationsConfig = () => this.destinationsApi.config;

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

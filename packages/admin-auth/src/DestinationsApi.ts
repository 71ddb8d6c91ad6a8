import {
  type Account,
  EventCoordinator,
  type IdentityClient,
  InvitePendingError,
  LOCAL_DEV_API_HOST_POSTFIX,
  LOCAL_DEV_MY_SHOP_HOST_POSTFIX,
  NetworkUtil,
  ServerError,
  safeGetStringProperty,
  withoutQuery,
} from '@ledgora/identity';
import { type AdminAuthOptions, type DestinationsConfig, getDestinationsConfig } from './config';
import { createNetwork } from './createNetwork';
import {
  buildTestAccountDestinationsResponse,
  type CurrentUserAccount,
  type DestinationsResult,
  destinationsRequest,
  impersonatedDestination,
  noDestinations,
  parseDestinations,
} from './destinations';

const MAX_DESTINATIONS_EMIT = 5;
const TOO_MANY_DESTINATIONS_FOR_ANALYTICS = '5+';

export type DestinationsEvent =
  | { type: 'destinationsFetchStarted' }
  | ({ type: 'destinationsFetched' } & DestinationsResult)
  | { type: 'destinationsFetchFailed'; error: Error };

/** The service that knows which stores an account can reach. */
export class DestinationsApi {
  readonly config: DestinationsConfig;
  private readonly events = new EventCoordinator<DestinationsEvent>();
  private readonly network: NetworkUtil;

  constructor(
    private readonly identityClient: IdentityClient,
    private readonly options: AdminAuthOptions,
  ) {
    this.config = getDestinationsConfig(options.runOnDebugServer);
    this.network = createNetwork(identityClient, options);
  }

  addEventListener = (listener: (event: DestinationsEvent) => void) =>
    this.events.addEventListener(listener);

  async getDestinations(account: Account, failOnInvitePending: boolean) {
    const impersonated = await this.identityClient.impersonationData();
    if (impersonated) return impersonatedDestination(impersonated);
    const { runOnDebugServer, bypassDestinationsForDebugServer } = this.options;
    if (runOnDebugServer && bypassDestinationsForDebugServer)
      return bypassDestinationsForDebugServer;
    const { testAccountHelper } = this.identityClient;
    if (
      testAccountHelper.isTestAccountLoginEnabled() &&
      !testAccountHelper.getUseLiveDestinationsOverride()
    )
      return buildTestAccountDestinationsResponse();

    this.events.emitEvent({ type: 'destinationsFetchStarted' });
    const startTime = Date.now();
    const report = (attributes: { state: string; destinations?: string; error?: string }) =>
      this.identityClient.emitExternalAnalyticsEvent({
        type: 'identity_mobile_destinations_fetch_response',
        observePayload: {
          attributes: { hasCurrentUser: false, ...attributes },
          value: Date.now() - startTime,
        },
      });
    const fail = (error: ServerError | InvitePendingError): never => {
      this.events.emitEvent({ type: 'destinationsFetchFailed', error });
      report({ state: 'failed', error: error.observeAnalyticsError });
      throw error;
    };
    const succeed = (result: DestinationsResult, found: object = {}) => {
      this.events.emitEvent({ type: 'destinationsFetched', ...result });
      report({ state: 'success', ...found });
      return result;
    };

    const token = await this.identityClient.requestAccess(
      account,
      this.config.destinationTokenExchangeParams,
    );
    const { response, body } = await this.request(token).catch((error) => {
      const code = safeGetStringProperty(error, 'observeAnalyticsError');
      report({ state: 'failed', error: code ?? 'serverError' });
      throw error;
    });
    const requestId = response.headers.get(NetworkUtil.REQUEST_ID_HEADER);
    const refuse = (reason: string) => {
      const url = withoutQuery(this.options.destinationsUrl);
      return fail(new ServerError(response.status, new Error(reason), url, requestId));
    };
    if (response.status !== 200) return refuse(String(response.status));

    const user: CurrentUserAccount | null | undefined = body.data?.currentUserAccount;
    if (user) {
      if (!user.organizations || !user.orphanDestinations) return refuse('Incomplete answer');
      const result = parseDestinations(user, this.toReachableUrl);
      const count = result.orphanedDestination.items.length + result.organization.items.length;
      return succeed(result, {
        hasCurrentUser: true,
        destinations:
          count < MAX_DESTINATIONS_EMIT ? String(count) : TOO_MANY_DESTINATIONS_FOR_ANALYTICS,
      });
    }
    if (user === undefined) return refuse('Incomplete answer');
    if (!failOnInvitePending) return succeed(noDestinations());
    return fail(
      new InvitePendingError(
        'Account has not yet accepted the email invite, currentUserAccount is null on destinations response',
      ),
    );
  }

  private request(token: Awaited<ReturnType<IdentityClient['requestAccess']>>) {
    const { destinationsUrl, customHeaders, isDeactivatableSupported = false } = this.options;
    const headers = { 'Content-Type': 'application/json; charset=utf-8', ...customHeaders };
    const body = destinationsRequest(isDeactivatableSupported);
    return this.network.resilientFetchWithToken(
      destinationsUrl,
      { method: 'POST', headers, body },
      token,
    );
  }

  private toReachableUrl = (webUrl: string) =>
    this.options.runOnDebugServer
      ? webUrl.replace(LOCAL_DEV_MY_SHOP_HOST_POSTFIX, LOCAL_DEV_API_HOST_POSTFIX)
      : webUrl;
}

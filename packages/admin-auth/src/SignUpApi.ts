import {
  type Account,
  EventCoordinator,
  type IdentityClient,
  LOCAL_DEV_API_HOST_POSTFIX,
  LOCAL_DEV_MY_SHOP_HOST_POSTFIX,
  NetworkUtil,
  ServerError,
  SHOP_HOST_SUFFIX,
  StoreCreationError,
  StoreSetupError,
  safeGetStringProperty,
  validateLocalDevMyShopDomain,
  withoutQuery,
} from '@ledgora/identity';
import { type AdminAuthOptions, getShopStatusConfig, getSignUpConfig } from './config';
import { createNetwork } from './createNetwork';
import {
  type CreateStoreInput,
  createStoreRequest,
  parseCreatedStore,
  SHOP_STATUS_QUERY,
} from './storeCreation';

export const CREATE_STORE_DEFAULT_INTERVAL_IN_MS = 500;
/** The longest total of the pauses between the status requests for a new store. */
export const MAXIMUM_INTERVAL_BEFORE_CREATE_STORE_TIMEOUT_IN_MS = 120_000;
export const DEFAULT_SHOP_COUNTRY_CODE = 'US';

interface Outcome {
  state: 'success' | 'failure';
  countryCode: string;
  shopPermanentDomain?: string;
  errorMessage?: string;
  errorType?: string;
}

export interface StoreCreationEvent {
  type:
    | 'shop_creation_mobile_starts_total'
    | 'shop_creation_mobile_responses_total'
    | 'shop_creation_mobile_response_duration_ms';
  observePayload: { value?: number; attributes: Record<string, string | undefined> };
  velotraxPayload?: Outcome;
}

export interface CreateStoreResult {
  shopPermanentDomain: string;
  /** The store is still being set up. */
  shouldWaitForShopSetup: boolean;
  waitForShopSetup(): Promise<void>;
  /** Stops the status requests; the promise of `waitForShopSetup` then never settles. */
  stopWaitingForShopSetup(): void;
}

type Reporter = (outcome: Omit<Outcome, 'countryCode'>) => void;

/** Opens new stores for people who are signed in. */
export class SignUpApi {
  readonly config: ReturnType<typeof getSignUpConfig>;
  private readonly events = new EventCoordinator<StoreCreationEvent>();
  private readonly network: NetworkUtil;
  private cumulativeStoreCreateErrorTimer = 0;

  constructor(
    private readonly identityClient: IdentityClient,
    private readonly options: AdminAuthOptions,
  ) {
    this.config = getSignUpConfig(options.runOnDebugServer);
    this.network = createNetwork(identityClient, options);
  }

  addEventListener = (listener: (event: StoreCreationEvent) => void) =>
    this.events.addEventListener(listener);

  async createStore(input: CreateStoreInput): Promise<CreateStoreResult> {
    const { account } = input;
    const { signUpUrl } = this.options;
    const token = await this.identityClient.requestAccess(
      account,
      this.config.signUpTokenExchangeParams,
    );
    const countryCode = input.countryCode ?? account.countryCode ?? DEFAULT_SHOP_COUNTRY_CODE;
    const report = this.startReport(countryCode, input.questionnaire?.answers?.length ?? 0);

    const { response, body } = await this.network.resilientFetchWithToken(
      signUpUrl,
      {
        method: 'POST',
        headers: this.headers({ 'X-Signup-Email': account.email }),
        body: createStoreRequest(input, countryCode),
        // Without the funnel's id, the service would open a second store for a retry.
        maxRetries: input.signupFunnelUuid ? undefined : 0,
      },
      token,
    );
    this.cumulativeStoreCreateErrorTimer = 0;
    let created: ReturnType<typeof parseCreatedStore>;
    try {
      mustBeOk(response, signUpUrl);
      created = parseCreatedStore(body);
    } catch (error) {
      const errorType =
        error instanceof StoreCreationError ? error.observeAnalyticsError : undefined;
      report({ state: 'failure', errorMessage: (error as Error).message, errorType });
      throw error;
    }
    const { shopPermanentDomain, isPollingRequired } = created;
    if (!isPollingRequired) report({ state: 'success', shopPermanentDomain });
    return {
      shopPermanentDomain,
      shouldWaitForShopSetup: isPollingRequired,
      ...this.createWait(account, shopPermanentDomain, report),
    };
  }

  async shopStatus(account: Account, shopPermanentDomain: string): Promise<string> {
    const { runOnDebugServer } = this.options;
    const isLocal = runOnDebugServer || validateLocalDevMyShopDomain(shopPermanentDomain);
    const apiHost = isLocal
      ? shopPermanentDomain.replace(LOCAL_DEV_MY_SHOP_HOST_POSTFIX, LOCAL_DEV_API_HOST_POSTFIX)
      : shopPermanentDomain.replace(`.${SHOP_HOST_SUFFIX}`, `.api.${SHOP_HOST_SUFFIX}`);
    const url = `https://${apiHost}/signups/graphql`;
    const token = await this.identityClient.requestAccess(
      account,
      getShopStatusConfig(runOnDebugServer, apiHost),
    );
    const { response, body } = await this.network.resilientFetchWithToken(
      url,
      { method: 'POST', headers: this.headers(), body: SHOP_STATUS_QUERY },
      token,
    );
    mustBeOk(response, url);
    const status = safeGetStringProperty(body.data, 'shopStatus');
    if (status) return status;
    throw new StoreCreationError(
      'Invalid shop status response',
      new Error('Missing data.shopStatus in response'),
    );
  }

  private createWait(account: Account, shopPermanentDomain: string, report: Reporter) {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isStopped = false;

    const waitForShopSetup = () =>
      new Promise<void>((resolve, reject) => {
        isStopped = false;
        const schedule = () => {
          if (!isStopped) timer = setTimeout(poll, CREATE_STORE_DEFAULT_INTERVAL_IN_MS);
        };
        const fail = (error: Error) => {
          this.cumulativeStoreCreateErrorTimer = 0;
          report({ state: 'failure', errorMessage: error.message });
          reject(error);
        };
        const poll = async () => {
          let status: string;
          try {
            status = await this.shopStatus(account, shopPermanentDomain);
          } catch (error) {
            return fail(error as Error);
          }
          if (status === 'FAILURE')
            return fail(new StoreSetupError('shop setup failed', new Error('Shop setup failed')));
          if (status !== 'PENDING') {
            this.cumulativeStoreCreateErrorTimer = 0;
            report({ state: 'success', shopPermanentDomain });
            return resolve();
          }
          if (
            this.cumulativeStoreCreateErrorTimer >=
            MAXIMUM_INTERVAL_BEFORE_CREATE_STORE_TIMEOUT_IN_MS
          )
            return fail(
              new StoreCreationError('shop status timeout', new Error('Shop status timed out')),
            );
          this.cumulativeStoreCreateErrorTimer += CREATE_STORE_DEFAULT_INTERVAL_IN_MS;
          schedule();
        };
        schedule();
      });

    return {
      waitForShopSetup,
      stopWaitingForShopSetup() {
        if (timer === undefined) return;
        isStopped = true;
        clearTimeout(timer);
        timer = undefined;
      },
    };
  }

  private headers = (own: Record<string, string> = {}) => ({
    'Content-Type': 'application/json; charset=utf-8',
    ...own,
    ...this.options.customHeaders,
  });

  private startReport(countryCode: string, answers: number): Reporter {
    const startTime = Date.now();
    const answerCount = answers < 10 ? String(answers) : '10+';
    this.events.emitEvent({
      type: 'shop_creation_mobile_starts_total',
      observePayload: { attributes: { countryCode, answerCount } },
    });
    return (outcome) => {
      const velotraxPayload = { ...outcome, countryCode };
      const { state, errorMessage, errorType } = outcome;
      this.events.emitEvent({
        type: 'shop_creation_mobile_responses_total',
        observePayload: {
          attributes: {
            state,
            countryCode,
            answerCount,
            ...(errorMessage !== undefined && { errorMessage }),
            ...(errorType && { errorType }),
          },
        },
        velotraxPayload,
      });
      this.events.emitEvent({
        type: 'shop_creation_mobile_response_duration_ms',
        observePayload: {
          value: Date.now() - startTime,
          attributes: { state, countryCode, answerCount },
        },
        velotraxPayload,
      });
    };
  }
}

/** The headers stay out of the error: they may carry cookies. */
function mustBeOk({ status, headers }: Response, url: string) {
  if (status === 200) return;
  const requestId = headers.get(NetworkUtil.REQUEST_ID_HEADER);
  throw new ServerError(status, new Error(String(status)), withoutQuery(url), requestId);
}

import { type Account, StoreCreationError } from '@ledgora/identity';

export const DUPLICATE_SIGNUP_UUID = 'DUPLICATE_SIGNUP_UUID';

/** The same sign-up has opened a store before. */
export class DuplicateSignupUuidError extends StoreCreationError {
  override readonly observeAnalyticsError = 'duplicate_signup_uuid';

  constructor(message = 'Duplicate signup UUID') {
    super(message, new Error(DUPLICATE_SIGNUP_UUID));
  }
}

export interface CreateStoreInput {
  account: Account;
  multitrackToken?: string;
  countryCode?: string;
  signupTypes?: unknown;
  signupLocale?: string;
  questionnaire?: { id: string; answers: unknown[] } | null;
  signupSource?: string;
  signupFunnelUuid?: string;
  shopName?: string;
  extra?: Record<string, unknown>;
}

const noQuestionnaire = {
  id: 'gid://vendrix/Questionnaire/default_questionnaire',
  answers: [],
};

const createStoreMutation = `mutation CreateStore($storeCreatePayload: InputsShopInput!) {
  storeCreate(signup: $storeCreatePayload) {
    shopPermanentDomain
    isPollingRequired: polling
    userErrors { field message code }
  }
}`;

export const createStoreRequest = (input: CreateStoreInput, country: string) =>
  JSON.stringify({
    query: createStoreMutation,
    variables: {
      storeCreatePayload: {
        questionnaireAnswers:
          input.questionnaire === undefined ? noQuestionnaire : input.questionnaire,
        country,
        signupTypes: input.signupTypes,
        signupLocale: input.signupLocale,
        shopName: input.shopName,
        trackingInformation: {
          shopConversionParams: {
            _y: input.multitrackToken,
            signupSessionId: input.signupFunnelUuid,
            signupSource: input.signupSource,
          },
        },
        ...(input.extra && { extra: input.extra }),
      },
    },
  });

export const SHOP_STATUS_QUERY = JSON.stringify({
  variables: {},
  query: 'query ShopStatus { shopStatus }',
});

interface CreateStoreAnswer {
  data?: {
    storeCreate?: {
      shopPermanentDomain?: string | null;
      isPollingRequired?: boolean | null;
      userErrors?: { code?: string; message?: string }[] | null;
    } | null;
  } | null;
}

export function parseCreatedStore({ data }: CreateStoreAnswer) {
  const invalid = (reason: string) =>
    new StoreCreationError('Invalid response structure', new Error(reason));
  const created = data?.storeCreate;
  if (!created) throw invalid('Missing data.storeCreate in response');
  const duplicate = created.userErrors?.find(({ code }) => code === DUPLICATE_SIGNUP_UUID);
  if (duplicate) throw new DuplicateSignupUuidError(duplicate.message);
  const { shopPermanentDomain, isPollingRequired } = created;
  if (shopPermanentDomain == null || isPollingRequired == null)
    throw invalid('Missing required fields in storeCreate response');
  return { shopPermanentDomain, isPollingRequired };
}

import type { CoreFeatures } from '#core/business';
import { ProductStatus } from '#core/schema';
import { gateState } from './gateState';

const features: CoreFeatures = {
  hasInitiatedOnboardingToBanking: true,
  userPermissions: ['LEDGORA_BANK_ACCOUNTS_MANAGEMENT'],
};
const core = { data: features };
const scope = { data: { statusForBanking: ProductStatus.Onboarded } };
const failed = (error: object) => ({ error: Object.assign(new Error('No'), error) });
const offline = failed({});
const unpaid = failed({ statusCode: 402 });
const withoutBanking = failed({
  statusCode: 403,
  result: { errors: [{ extensions: { code: 'shop_with_no_banking_access' } }] },
});

test.each([
  ['nothing yet', undefined, undefined, 'loading'],
  ['the shop has answered, the bank not yet', core, undefined, 'loading'],
  ['both', core, scope, 'open'],
  ['the shop fails', offline, undefined, 'failed'],
  ['the bank fails', core, offline, 'failed'],
  ['a later failure', { ...core, ...offline, data: features }, { ...offline, ...scope }, 'open'],
  ['the shop owes money', unpaid, undefined, 'accessAccount'],
  ['no banking for this shop', core, withoutBanking, 'authorizationError'],
  [
    'no permission',
    { ...core, data: { ...features, userPermissions: [] } },
    scope,
    'authorizationError',
  ],
  [
    'onboarding has not begun',
    { ...core, data: { ...features, hasInitiatedOnboardingToBanking: false } },
    undefined,
    'completeOnboarding',
  ],
  [
    'onboarding has not ended',
    core,
    { ...scope, data: { statusForBanking: ProductStatus.Initial } },
    'completeOnboarding',
  ],
  [
    'the bank has closed the accounts',
    core,
    { data: { statusForBanking: ProductStatus.Closed } },
    'closed',
  ],
])('%s', (_name, coreAnswer, scopeAnswer, expected) => {
  const state = gateState(coreAnswer, scopeAnswer);
  expect(state.status === 'blocked' ? state.reason : state.status).toBe(expected);
});

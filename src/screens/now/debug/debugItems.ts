import {
  CardCancellationReason,
  CardDeliveryStatus,
  CardStatus,
  CheckDepositStatus,
  CurrencyCode,
  RiskRestrictionStatus,
  TransactionInsightCategory,
} from '#core/schema';
import type { FeedItemOf } from '../feedItems';
import {
  CHECK_DEPOSIT_DEBUG_STATUSES,
  type CheckDepositDebugStatus,
  type PhysicalCardDebugState,
} from './debugStates';

const named = (name: string) => ({
  id: `debug-${name}`,
  analyticsKey: `debug_${name.replaceAll('-', '_')}`,
  dismissible: false,
});

const idvChallengeTexts = {
  ACTIVE: {
    title: 'Cards and money movement locked',
    body: 'Complete identity verification to continue using Vendrix.',
  },
  PENDING_REMEDIATION: {
    title: 'Identity verification is under review',
    body: 'Cards and money movement remain locked until the process is complete.',
  },
};
export const idvChallengeItem = (
  status: keyof typeof idvChallengeTexts,
): FeedItemOf<'IdvChallengeFeedItemV1'> => ({
  __typename: 'IdvChallengeFeedItemV1',
  ...named('idv-challenge'),
  ...idvChallengeTexts[status],
  status:
    status === 'ACTIVE' ? RiskRestrictionStatus.Active : RiskRestrictionStatus.PendingRemediation,
});

type PhysicalCardItem = FeedItemOf<'PhysicalBankingCardFeedItemV1'>;

export const physicalCardItem = (state: PhysicalCardDebugState): PhysicalCardItem => ({
  __typename: 'PhysicalBankingCardFeedItemV1',
  ...named('physical-card'),
  bankAccountId: 'debug-bank-account',
  card: state === 'none' ? null : physicalCard(state),
});

function physicalCard(state: Exclude<PhysicalCardDebugState, 'none'>): PhysicalCardItem['card'] {
  const card = {
    id: 'debug-card',
    last4: '1234',
    cardHolderName: 'Debug User',
    status: CardStatus.Active,
    expiresSoon: false,
    cancellationReason: null,
    deliveryDetails: null,
  };
  switch (state) {
    case 'cancelled_user_reported_fraud':
      return {
        ...card,
        status: CardStatus.Canceled,
        cancellationReason: CardCancellationReason.UserReportedFraud,
      };
    case 'expiring':
      return { ...card, expiresSoon: true };
    case 'expired':
      return { ...card, status: CardStatus.Expired };
    default:
      return {
        ...card,
        deliveryDetails: {
          status: state,
          expectedArrivalDate: state === CardDeliveryStatus.Shipped ? '2026-04-20' : null,
          deliveryAddress: {
            address1: '100 Main St',
            address2: null,
            city: 'New York',
            province: 'NY',
          },
        },
      };
  }
}

export const remediationItem: FeedItemOf<'RemediationFeedItemV1'> = {
  __typename: 'RemediationFeedItemV1',
  ...named('remediation'),
  title: "Your business information couldn't be verified",
  body: 'Additional information is required to continue using your account',
};

const usd = (amount: string) => ({ amount, currencyCode: CurrencyCode.Usd });
const total = (
  category: TransactionInsightCategory,
  categoryLabel: string,
  count: number,
  amount: string,
) => ({ category, categoryLabel, count, totalAmount: usd(amount) });

export const insightsItem: FeedItemOf<'TransactionInsightFeedItemV1'> = {
  __typename: 'TransactionInsightFeedItemV1',
  ...named('insights'),
  analyticsKey: 'debug_transaction_insight',
  periodStart: '2026-04-14',
  periodEnd: '2026-04-20',
  creditTotal: usd('4252.50'),
  debitTotal: usd('2958.00'),
  netAmount: usd('1294.50'),
  creditCategories: [
    total(TransactionInsightCategory.Payouts, 'Payouts', 12, '3400.00'),
    total(TransactionInsightCategory.Transfers, 'Transfers', 3, '810.00'),
    total(TransactionInsightCategory.Rewards, 'Rewards', 1, '42.50'),
  ],
  debitCategories: [
    total(TransactionInsightCategory.Inventory, 'Inventory and supplies', 8, '1200.00'),
    total(TransactionInsightCategory.Food, 'Food', 4, '308.00'),
    total(TransactionInsightCategory.Transportation, 'Shipping', 5, '275.00'),
    total(TransactionInsightCategory.Software, 'Software', 2, '199.00'),
    total(TransactionInsightCategory.Travel, 'Travel', 1, '450.00'),
    total(TransactionInsightCategory.Utilities, 'Utilities', 2, '185.00'),
    total(TransactionInsightCategory.ProfessionalServices, 'Services', 1, '150.00'),
    total(TransactionInsightCategory.Taxes, 'Taxes', 1, '89.00'),
    total(TransactionInsightCategory.AtmWithdrawal, 'Cash', 1, '60.00'),
    total(TransactionInsightCategory.Entertainment, 'Other', 3, '42.00'),
  ],
};

export const DEBUG_TWO_STEP_AUTH_FEED_ITEM_ID = 'mock-two-step-auth';
export const twoStepAuthItem: FeedItemOf<'TwoStepAuthFeedItemV1'> = {
  __typename: 'TwoStepAuthFeedItemV1',
  id: DEBUG_TWO_STEP_AUTH_FEED_ITEM_ID,
  analyticsKey: 'debug_two_step_auth',
  dismissible: false,
  title: 'Enable two-step authentication',
  body: 'To access all features of this app, you need to secure your account with two-step authentication.',
};

const checkDepositTexts: Record<CheckDepositDebugStatus, { title: string; body: string }> = {
  REQUIRES_USER_ACTION: {
    title: '$500.00 check couldn’t be read',
    body: 'Review details and try again',
  },
  REVERSED: {
    title: '$1,250.00 check reversed',
    body: 'Funds will be debited from your account',
  },
  FAILED: { title: '$75.00 check failed', body: 'Contact the check issuer for details' },
};

/** Returns null if no issue is switched on. */
export function checkDepositItem(
  isEnabled: Partial<Record<CheckDepositDebugStatus, boolean>>,
): FeedItemOf<'CheckDepositIssueFeedItemV1'> | null {
  const issues = CHECK_DEPOSIT_DEBUG_STATUSES.filter((status) => isEnabled[status]).map(
    (status) => ({
      id: `debug-check-deposit-${status}`,
      analyticsKey: `debug_check_deposit_${status.toLowerCase()}`,
      dismissible: status !== CheckDepositStatus.RequiresUserAction,
      ...checkDepositTexts[status],
      status,
      transactionGid: `gid://vendrix/BankingTransaction/debug-${status}`,
      financialAccountId: `gid://vendrix/Banking::CurrencyAccount/debug-${status}`,
    }),
  );
  return issues.length > 0
    ? { __typename: 'CheckDepositIssueFeedItemV1', ...named('check-deposit-issues'), issues }
    : null;
}

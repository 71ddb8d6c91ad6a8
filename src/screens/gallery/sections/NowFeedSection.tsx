import { Box } from '@ledgora/design-kit';
import {
  CardBrand,
  CardDeliveryStatus,
  CardKind,
  CardStatus,
  CardWalletType,
  CheckDepositStatus,
} from '#core/schema';
import { type FeedItem, feedSamples, NowFeedItem } from '#screens/now';
import { Sample } from '../Sample';

const named = (id: string) => ({ id, analyticsKey: id, dismissible: true });
const checks = feedSamples.checkDepositItem({
  [CheckDepositStatus.RequiresUserAction]: true,
  [CheckDepositStatus.Reversed]: true,
  [CheckDepositStatus.Failed]: true,
});

const samples: Record<string, FeedItem | null> = {
  'identity to be verified': feedSamples.idvChallengeItem('ACTIVE'),
  'identity under review': feedSamples.idvChallengeItem('PENDING_REMEDIATION'),
  'details of the business missing': feedSamples.remediationItem,
  'two-step authentication': feedSamples.twoStepAuthItem,
  'several checks': checks,
  'one check': checks && { ...checks, issues: checks.issues.slice(0, 1) },
  'no card yet': feedSamples.physicalCardItem('none'),
  'card ordered': feedSamples.physicalCardItem(CardDeliveryStatus.Pending),
  'card delivered': feedSamples.physicalCardItem(CardDeliveryStatus.Delivered),
  'card expiring': feedSamples.physicalCardItem('expiring'),
  'card expired': feedSamples.physicalCardItem('expired'),
  'card canceled for fraud': feedSamples.physicalCardItem('cancelled_user_reported_fraud'),
  insights: feedSamples.insightsItem,
  'offer of credit': {
    __typename: 'FundaraOfferFeedItemV1',
    ...named('offer'),
    eyebrow: 'Fundara Line',
    title: 'Up to $18,000 for your business',
    accessibilityLabel: 'See your offer',
  },
  'card for the wallet': {
    __typename: 'AddToWalletFeedItemV1',
    ...named('wallet'),
    body: 'Add card ·· 4821 to your wallet',
    walletCard: {
      id: 'card',
      last4: '4821',
      kind: CardKind.Physical,
      status: CardStatus.Active,
      brand: CardBrand.Visa,
      cardHolderName: 'Amara Okafor',
      account: null,
    },
    wallet: {
      walletType: CardWalletType.GooglePay,
      eligible: true,
      primaryAccountIdentifier: null,
    },
  },
  'bank holiday': {
    __typename: 'BankingHolidayFeedItemV1',
    ...named('holiday'),
    date: '2026-12-25',
    holidayName: 'Christmas Day',
    body: 'Banks are closed for Christmas Day.',
  },
  'bank holiday on a day that nobody can read': {
    __typename: 'BankingHolidayFeedItemV1',
    ...named('holiday'),
    date: 'Christmas',
    holidayName: 'Christmas Day',
    body: 'Banks are closed for Christmas Day.',
  },
};

export const NowFeedSection = () => (
  <Box gap="600">
    {Object.entries(samples).map(
      ([name, item]) =>
        item && (
          <Sample key={name} name={name}>
            <NowFeedItem
              item={item}
              position={0}
              dismiss={() => {}}
              getFeedRequestIdentifier={() => ''}
            />
          </Sample>
        ),
    )}
  </Box>
);
NowFeedSection.title = 'Now feed';

import { Box, Text, useTextScaleSettings } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useNavigation } from '@react-navigation/native';
import { useReducer } from 'react';
import { type GetTransactionV3Query, useBankingApolloClient } from '#api';
import { GetTransactionV3Document } from '#api/banking/transactions';
import { Avatar } from '#components/avatar';
import { Card, useItemAnimation } from '#components/card';
import { EntityItem } from '#components/entity-item';
import { ListProvider } from '#components/list';
import { parseGid } from '#core/schema';
import { getResolvedCheckDepositStatus } from '#screens/transactions';
import type { FeedItemOf } from '../feedItems';
import { checkDepositIssueStrings } from '../strings';
import { useNowFeedItemInteraction } from '../useNowFeedAnalytics';
import { FeedItemChevron } from './FeedItemContent';

type CheckDepositIssueItem = FeedItemOf<'CheckDepositIssueFeedItemV1'>;
type CheckDepositIssue = CheckDepositIssueItem['issues'][number];

interface CheckDepositIssueFeedItemProps {
  /** Only has the issues that haven't been dismissed. */
  item: CheckDepositIssueItem;
  position: number;
  getFeedRequestIdentifier: () => string;
  dismiss(issueId: string): void;
}

/** Deposited checks that need the user's attention. */
export function CheckDepositIssueFeedItem({
  item,
  dismiss,
  ...rest
}: CheckDepositIssueFeedItemProps) {
  const [i18n] = useI18n(checkDepositIssueStrings);
  const { issues } = item;
  const [card, renewCard] = useReducer((count: number) => count + 1, 0);
  if (issues.length === 0) return null;
  return (
    <Card key={card}>
      <Box paddingVertical="200">
        {issues.length > 1 && (
          <Box paddingHorizontal="400" paddingVertical="200">
            <Text variant="body+">
              {i18n.translate('CheckDepositIssueFeedItem.title', { count: issues.length })}
            </Text>
          </Box>
        )}
        <ListProvider>
          {issues.map((issue) => (
            <CheckDepositIssueRow
              key={issue.id}
              {...rest}
              issue={issue}
              isOnlyVisibleIssue={issues.length === 1}
              dismiss={(issueId) => {
                dismiss(issueId);
                // The card has faded out, but another check may have failed meanwhile.
                if (issues.length === 1) renewCard();
              }}
              navigateHint={i18n.translate('CheckDepositIssueFeedItem.navigateHint')}
              dismissHint={i18n.translate('CheckDepositIssueFeedItem.dismissHint')}
            />
          ))}
        </ListProvider>
      </Box>
    </Card>
  );
}

interface CheckDepositIssueRowProps extends Omit<CheckDepositIssueFeedItemProps, 'item'> {
  issue: CheckDepositIssue;
  isOnlyVisibleIssue: boolean;
  navigateHint: string;
  dismissHint: string;
}

function CheckDepositIssueRow({
  issue,
  position,
  getFeedRequestIdentifier,
  dismiss,
  isOnlyVisibleIssue,
  navigateHint,
  dismissHint,
}: CheckDepositIssueRowProps) {
  const report = useNowFeedItemInteraction(issue, position, getFeedRequestIdentifier);
  const { openDetails, areDetailsShown } = useCheckDepositDetails(issue);
  const card = useItemAnimation();
  const { fontScale, isAccessibleFontScale } = useTextScaleSettings();
  // With large texts a single line would cut off the amount.
  const lines = Math.max(1, Math.ceil(fontScale));

  async function open() {
    report({ type: 'press', action: 'open_transaction_details' });
    openDetails();
    // Without the details the user doesn't know what is wrong with the check.
    if (!issue.dismissible || !(await areDetailsShown())) return;
    report({ type: 'dismiss' });
    if (isOnlyVisibleIssue) return card.dismiss(() => dismiss(issue.id));
    card.prepareUpdate();
    dismiss(issue.id);
  }

  return (
    <EntityItem
      testID={`CheckDepositIssueFeedItem-${issue.id}`}
      accessibilityHint={issue.dismissible ? dismissHint : navigateHint}
      trackingContext={{
        trackingName: 'NowFeedOpenCheckDepositIssueRow',
        componentValue: 'open_transaction_details',
      }}
      onPress={() => void open()}
      onPressIn={card.pressIn}
      onPressOut={card.pressOut}
    >
      <EntityItem.Leading>
        <Avatar size="large" shape="rectangle" icon="paper-check" variant="critical" />
      </EntityItem.Leading>
      <EntityItem.Content>
        <EntityItem.Title title={issue.title} numberOfLines={lines} />
        <EntityItem.Description text={issue.body} numberOfLines={2 * lines} />
      </EntityItem.Content>
      {/* With large texts the chevron would be alone on its line. */}
      {!isAccessibleFontScale && (
        <EntityItem.Trailing>
          <FeedItemChevron />
        </EntityItem.Trailing>
      )}
    </EntityItem>
  );
}

function useCheckDepositDetails({ transactionGid, financialAccountId, status }: CheckDepositIssue) {
  const navigation = useNavigation();
  const { cache } = useBankingApolloClient();
  const bankAccountId = parseGid(financialAccountId);
  return {
    openDetails: () =>
      navigation.navigate('TransactionDetails', { transactionId: transactionGid, bankAccountId }),
    /** Resolves to true once their page has them to show, to false if the user leaves it before. */
    areDetailsShown: () =>
      new Promise<boolean>((resolve) => {
        const stopWatching = cache.watch<GetTransactionV3Query>({
          query: GetTransactionV3Document,
          variables: { bankAccountId, transactionGid },
          optimistic: false,
          immediate: true,
          callback({ complete, result }, previous) {
            const details = complete && result?.business?.bankAccount?.transactionV3;
            if (!details) return;
            // What the phone knew already may be older than the notice, and call the check a success.
            const isNew = !!previous;
            if (isNew || getResolvedCheckDepositStatus(details.metadata) === status) resolve(true);
          },
        });
        const stopListening = navigation.addListener('focus', () => {
          stopWatching();
          stopListening();
          resolve(false);
        });
      }),
  };
}

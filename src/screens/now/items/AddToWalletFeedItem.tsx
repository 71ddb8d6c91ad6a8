import { Card, useItemAnimation } from '#components/card';
import { useResultNavigation } from '#core/navigation';
import type { FeedItemOf } from '../feedItems';
import type { ReportInteraction } from '../useNowFeedAnalytics';
import { FeedItemChevron, FeedItemContent, FeedItemPressable } from './FeedItemContent';

interface AddToWalletFeedItemProps {
  item: FeedItemOf<'AddToWalletFeedItemV1'>;
  onDismiss(itemId: string): void;
  onInteraction: ReportInteraction;
}

/** Offers to put a card into the phone's wallet. */
export const AddToWalletFeedItem = (props: AddToWalletFeedItemProps) =>
  props.item.walletCard.last4 !== null && (
    <Card>
      <AddToWalletFeedItemContent {...props} last4={props.item.walletCard.last4} />
    </Card>
  );

function AddToWalletFeedItemContent({
  item,
  last4,
  onDismiss,
  onInteraction,
}: AddToWalletFeedItemProps & { last4: string }) {
  const { navigateWithResult } = useResultNavigation();
  const { dismiss } = useItemAnimation();

  async function openSheet() {
    const { id, kind, status, brand, cardHolderName, account } = item.walletCard;
    const { walletType, eligible, primaryAccountIdentifier } = item.wallet;
    const answer = await navigateWithResult('AddToWalletSheet', {
      card: {
        id,
        last4,
        kind,
        status,
        brand: brand ?? '',
        holderName: cardHolderName ?? '',
        account: {
          nickname: account?.nickname,
          primary: !!account?.primary,
          successor: account?.successor && {
            nickname: account.successor.nickname,
            primary: account.successor.primary,
          },
        },
      },
      wallet: { walletType, eligible, primaryAccountIdentifier },
    });
    if (!answer?.success) return onInteraction({ type: 'action_cancelled' });
    onInteraction({ type: 'action_success' });
    dismiss(() => onDismiss(item.id));
  }

  return (
    <FeedItemPressable
      accessibilityLabel={item.body}
      trackingName="NowFeedAddToWalletCard"
      componentValue="open_sheet"
      onPress={() => {
        onInteraction({ type: 'press', action: 'open_sheet' });
        void openSheet();
      }}
    >
      <FeedItemContent icon="wallet" title={item.body} trailing={<FeedItemChevron />} />
    </FeedItemPressable>
  );
}

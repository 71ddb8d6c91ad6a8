import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { inputScript } from '@ledgora/mobile-bridge';
import { Observability } from '@ledgora/observability';
import { answerWithin } from '@ledgora/platform';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { useBankingApolloClient } from '#api';
import { GetCardV3Document } from '#api/banking/cards';
import { type ScreenProps, useResultNavigation } from '#core/navigation';
import { CardKind } from '#core/schema';
import { AdminWebView, type PageOperation } from '#screens/admin-web';
import { disputeTransactionStrings } from './strings';

/** A user who leaves the page before doesn't learn that the dispute failed. The message can do without the digits. */
const LAST4_WITHIN_MS = 3000;

const warn = (message: string, error?: unknown) =>
  Observability.logger.warn({ tags: ['DisputeTransaction'], message, error });

/** The page of the admin on which a card payment is disputed. */
export function DisputeTransactionScreen({ route: { params } }: ScreenProps<'DisputeTransaction'>) {
  const [i18n] = useI18n(disputeTransactionStrings);
  const { bottom } = useSafeAreaInsets();
  const client = useBankingApolloClient();
  const { goBackWithResult } = useResultNavigation<'DisputeTransaction'>();

  /** Only a virtual card's number is useful at once: a physical card has yet to arrive. */
  async function findVirtualCardLast4(cardId: string) {
    try {
      const { data } = await client.query({
        query: GetCardV3Document,
        variables: { cardId },
        fetchPolicy: 'network-only',
      });
      const card = data.business?.userCardHolder?.bankingCard;
      return card?.kind === CardKind.Virtual ? (card.last4 ?? undefined) : undefined;
    } catch (error) {
      warn('Failed to fetch replacement card details', error);
      return undefined;
    }
  }

  async function onOperation({ operation, replacementCardId }: PageOperation) {
    // The page has changed transactions and cards, so the screens below have to load them again.
    client.cache.evict({ id: 'ROOT_QUERY', fieldName: 'business' });
    client.cache.gc();

    if (operation === 'transactionDisputeComplete') goBackWithResult({ status: 'complete' });
    if (operation !== 'transactionDisputePartialFailure') return;
    if (replacementCardId) {
      warn('Dispute failed but card was replaced');
      const last4 = findVirtualCardLast4(String(replacementCardId));
      const replacementCardLast4 = await answerWithin(LAST4_WITHIN_MS, last4);
      goBackWithResult({ status: 'disputeFailed', replacementCardLast4 });
    } else {
      warn('Dispute submitted but card replacement failed');
      goBackWithResult({ status: 'cardReplacementFailed' });
    }
  }

  return (
    <Box flex={1}>
      <Box flex={1}>
        <AdminWebView
          bottomTabBarHeight={bottom}
          path={`ledgora/account/${params.bankAccountId}/transaction/${params.transactionId}/dispute`}
          defaultHeaderTitle={i18n.translate('title')}
          pullToRefreshEnabled={false}
          injectedJavascriptOnPageLoad={inputScript}
          onOperation={(message) => void onOperation(message)}
        />
      </Box>
      <Box height={bottom} backgroundColor="surface-elevated-strong" />
    </Box>
  );
}

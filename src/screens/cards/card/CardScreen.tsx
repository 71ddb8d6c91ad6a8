import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useRefetchTransactionQueries } from '#api';
import { useGetCardV3Query } from '#api/banking/cards';
import { CardAccessBanner } from '#components/card-rows';
import { CoveringSpinner } from '#components/icons';
import { PageScreen } from '#components/screen';
import { DataScroll, useScreenData } from '#components/screen-data';
import { Section } from '#components/section';
import { WalletCard } from '#components/wallet-card';
import type { ScreenProps } from '#core/navigation';
import { CardKind } from '#core/schema';
import { TransactionList } from '#screens/transactions';
import { AddToWalletAction } from '../phone-wallet/AddToWalletAction';
import { CardActions } from './CardActions';
import { CardBanners } from './CardBanners';
import { cardContentStrings, cardScreenStrings } from './strings';

/** Shows one of the user's cards: its status, actions and transactions. */
export function CardScreen({ route }: ScreenProps<'Card'>) {
  const { cardId } = route.params;
  const [i18n] = useI18n(cardScreenStrings);
  const [texts] = useI18n(cardContentStrings);
  const state = useScreenData(
    useGetCardV3Query({
      variables: { cardId },
      fetchPolicy: 'cache-and-network',
      errorPolicy: 'all',
    }),
    ({ business }) => {
      const card = business?.userCardHolder?.bankingCard;
      return card && { ...business, card };
    },
    { refetch: useRefetchTransactionQueries() },
  );
  const kind = state.status === 'ready' ? state.data.card.kind : undefined;

  return (
    <PageScreen
      title={kind && i18n.translate(kind === CardKind.Physical ? 'physicalCard' : 'virtualCard')}
      trackingName="CardScreenBackButton"
      backLabel={i18n.translate('back')}
      footerFade="scrim"
    >
      <DataScroll state={state} placeholder={<CoveringSpinner />}>
        {({ card, cardsDisabled, willBeDeactivatedAtDueToInactivity, transactionFeedV3 }) => (
          <Box paddingVertical="400" gap="600">
            <Box paddingHorizontal="400" gap="400">
              <CardAccessBanner
                cardsDisabled={cardsDisabled}
                willBeDeactivatedAtDueToInactivity={willBeDeactivatedAtDueToInactivity}
              />
              {!cardsDisabled && <CardBanners card={card} />}
              <WalletCard
                card={card}
                cardHolderName={card.cardHolderName ?? ''}
                deactivated={cardsDisabled}
                hideKindLabel
              />
            </Box>
            {!cardsDisabled && (
              <>
                <CardActions card={card} />
                <AddToWalletAction card={card} />
              </>
            )}
            {transactionFeedV3 && (
              <Section title={texts.translate('recentTransactions')}>
                <TransactionList
                  transactions={transactionFeedV3.edges.map(({ node }) => node)}
                  bankAccounts={card.account ?? []}
                  showDateHeaders={false}
                />
              </Section>
            )}
          </Box>
        )}
      </DataScroll>
    </PageScreen>
  );
}

import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { NetworkError } from '#components/network-error';
import { PageScreen } from '#components/screen';
import { DataScroll } from '#components/screen-data';
import { LoadingCards } from '../LoadingCards';
import { CardStack } from './CardStack';
import { CardsListOrderPhysicalCardMenu } from './CardsListOrderPhysicalCardMenu';
import { cardsListStrings } from './strings';
import { useCardsListScreenData } from './useCardsListScreenData';

/** All cards of the person, one above the other. */
export function CardsListScreen() {
  const [i18n] = useI18n(cardsListStrings);
  const { state, cards = [], physicalCardOrderDetails } = useCardsListScreenData();
  const refresh = state.status === 'ready' ? state.refresh : undefined;

  return (
    <PageScreen
      title={i18n.translate('cards')}
      trackingName="CardsListScreenBackButton"
      backLabel={i18n.translate('back')}
      footerFade="scrim"
      right={
        physicalCardOrderDetails && (
          <CardsListOrderPhysicalCardMenu
            {...physicalCardOrderDetails}
            onUpdate={() => void refresh?.()}
          />
        )
      }
    >
      <DataScroll state={state} placeholder={<LoadingCards />}>
        {({ cardsDisabled }) =>
          cards.length > 0 ? (
            <Box paddingHorizontal="400" paddingTop="600">
              <CardStack cards={cards} cardsDisabled={cardsDisabled} />
            </Box>
          ) : (
            <NetworkError
              error={new Error('No cards found')}
              isRetrying={state.status === 'ready' && state.isRefreshing}
              onRefresh={refresh}
            />
          )
        }
      </DataScroll>
    </PageScreen>
  );
}

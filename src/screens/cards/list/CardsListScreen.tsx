import { Box } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { CoveringSpinner } from '#components/icons';
import { PageScreen } from '#components/screen';
import { DataScroll } from '#components/screen-data';
import { CardStack } from './CardStack';
import { CardsListOrderPhysicalCardMenu } from './CardsListOrderPhysicalCardMenu';
import { cardsListStrings } from './strings';
import { useCardsListScreenData } from './useCardsListScreenData';

/** Lists all cards of the user. */
export function CardsListScreen() {
  const [i18n] = useI18n(cardsListStrings);
  const { state, physicalCardOrderDetails } = useCardsListScreenData();
  return (
    <PageScreen
      title={i18n.translate('cards')}
      trackingName="CardsListScreenBackButton"
      backLabel={i18n.translate('back')}
      footerFade="scrim"
      right={
        physicalCardOrderDetails && <CardsListOrderPhysicalCardMenu {...physicalCardOrderDetails} />
      }
    >
      <DataScroll state={state} placeholder={<CoveringSpinner />}>
        {(data) => (
          <Box paddingHorizontal="400" paddingTop="600">
            <CardStack {...data} />
          </Box>
        )}
      </DataScroll>
    </PageScreen>
  );
}

import { Box } from '@ledgora/design-kit';
import { useValtrioTheme } from '@ledgora/design-tokens';
import { useI18n } from '@ledgora/i18n';
import { ScrollView } from 'react-native';
import { ListProvider } from '#components/list';
import { PageScreen, useScreenHeaderHeight } from '#components/screen';
import { useBottomInset } from '#components/screen-state';
import type { ScreenProps } from '#core/navigation';
import { DrawItem, formatDrawDate } from './DrawPieces';
import { EmptyBox } from './DrawsList';
import { buildCashTrancheDetails, getTrancheDisplayState } from './draws';
import type { LineOfCreditTranche } from './lineOfCreditAccount';
import { lineOfCreditStrings, pastDrawRowStrings } from './strings';

/** Lists the draws that were repaid, denied or failed. */
export function LineOfCreditPastDrawsScreen(props: ScreenProps<'LineOfCreditPastDraws'>) {
  const [i18n] = useI18n(lineOfCreditStrings);
  return (
    <PageScreen
      title={i18n.translate('LineOfCreditPastDrawsScreen.title')}
      backLabel={i18n.translate('LineOfCreditPastDrawsScreen.back')}
      backEmphasis="tertiary"
      trackingName="LineOfCreditPastDrawsBackButton"
    >
      <PastDrawsContent {...props} />
    </PageScreen>
  );
}

function PastDrawsContent({
  navigation,
  route: {
    params: { draws, lendingPartners },
  },
}: ScreenProps<'LineOfCreditPastDraws'>) {
  const [i18n] = useI18n(lineOfCreditStrings);
  const { spacing } = useValtrioTheme();
  return (
    <ScrollView
      contentContainerStyle={{
        paddingTop: useScreenHeaderHeight() + spacing['400'],
        paddingBottom: useBottomInset(),
      }}
    >
      {draws.length === 0 ? (
        <Box paddingHorizontal="400">
          <EmptyBox text={i18n.translate('LineOfCreditPastDrawsScreen.emptyState')} />
        </Box>
      ) : (
        <ListProvider>
          {draws.map((draw) => (
            <PastDrawRow
              key={draw.id}
              draw={draw}
              onPress={() =>
                navigation.navigate('ToravelLendingDrawDetails', {
                  tranche: buildCashTrancheDetails({ lendingPartners }, draw),
                })
              }
            />
          ))}
        </ListProvider>
      )}
    </ScrollView>
  );
}

function PastDrawRow({ draw, onPress }: { draw: LineOfCreditTranche; onPress(): void }) {
  const [i18n] = useI18n(pastDrawRowStrings);
  const state = getTrancheDisplayState(draw);
  if (state !== 'denied' && state !== 'failed' && state !== 'repaid')
    throw new Error(`Unsupported past draw status: ${state}`);
  return (
    <DrawItem
      draw={draw}
      state={state}
      summary={formatDrawDate(i18n, draw.startDate)}
      amount={draw.drawAmount}
      stateText={i18n.translate(`PastDrawRow.${state}`)}
      trackingName="LineOfCreditPastDrawRow"
      onPress={onPress}
    />
  );
}

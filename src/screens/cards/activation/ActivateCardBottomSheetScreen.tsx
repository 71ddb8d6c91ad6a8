import { Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { useGetActivateCardQuery } from '#api/banking/cards';
import { IconButton } from '#components/icons';
import { NetworkError } from '#components/network-error';
import { SheetScreen, useScreenName } from '#components/screen';
import { useScreenData } from '#components/screen-data';
import type { ScreenProps } from '#core/navigation';
import { CardKind } from '#core/schema';
import { ActivateCardContent } from './ActivateCardContent';
import { activateCardSheetStrings } from './strings';

/** Says where a new card is, and lets its holder go on to activate it. */
export function ActivateCardBottomSheetScreen({
  navigation,
  route: {
    params: { cardId },
  },
}: ScreenProps<'ActivateCardSheet'>) {
  const [i18n] = useI18n(activateCardSheetStrings);
  const card = useScreenData(
    useGetActivateCardQuery({
      variables: { cardId },
      fetchPolicy: 'cache-and-network',
      errorPolicy: 'all',
    }),
    (answer) => answer.business?.userCardHolder?.bankingCard,
  );

  const heading =
    card.status === 'ready' &&
    i18n.translate(card.data.kind === CardKind.Virtual ? 'virtualCard' : 'physicalCard');
  useScreenName(heading);

  return (
    <SheetScreen
      loading={card.status === 'loading'}
      header={{
        left: (
          <IconButton
            type="cross"
            emphasis="secondary"
            accessibilityLabel={i18n.translate('dismissButton')}
            trackingName="ActivateCardSheetCloseButton"
            onPress={navigation.goBack}
          />
        ),
        middle: heading && (
          <Text variant="body+" accessibilityRole="header" numberOfLines={1}>
            {heading}
          </Text>
        ),
      }}
    >
      {card.status === 'failed' && (
        <NetworkError error={card.error} isRetrying={card.isRetrying} onRefresh={card.retry} />
      )}
      {card.status === 'ready' && <ActivateCardContent card={card.data} />}
    </SheetScreen>
  );
}

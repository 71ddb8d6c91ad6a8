import { Text } from '@ledgora/design-kit';
import { useI18n } from '@ledgora/i18n';
import { onceSeenFor } from '@ledgora/platform';
import { useEffect, useEffectEvent, useState } from 'react';
import { useGetCardHolderDetailsQuery } from '#api/banking/cards';
import { Button } from '#components/button';
import { NetworkError } from '#components/network-error';
import { SheetScreen, SheetScroll, useScreenName } from '#components/screen';
import { useScreenData } from '#components/screen-data';
import { useShowToast } from '#components/toasts';
import { type ScreenProps, useOwnScreen } from '#core/navigation';
import { CardKind, CardStatus } from '#core/schema';
import { BillingAddressSection } from './BillingAddressSection';
import { SensitiveCardDetails } from './SensitiveCardDetails';
import { cardDetailsStrings } from './strings';
import { useCardDetailsEncryptedKey } from './useCardDetailsEncryptedKey';

/** Shows a card's billing address, and the full number of a virtual card. */
export function CardDetailsScreen({
  navigation,
  route: {
    params: { cardId },
  },
}: ScreenProps<'CardDetails'>) {
  const [i18n] = useI18n(cardDetailsStrings);
  // The sheet has no visible heading that screen readers could use as its name.
  useScreenName(i18n.translate('name'));
  const business = useScreenData(
    useGetCardHolderDetailsQuery({ variables: { cardId } }),
    (answer) => answer.business,
  );
  const card = business.status === 'ready' ? business.data.userCardHolder?.bankingCard : undefined;
  const hasNumber = card?.kind === CardKind.Virtual && card.status === CardStatus.Active;
  const [losses, setLosses] = useState(0);

  return (
    <SheetScreen loading={business.status === 'loading'}>
      <SheetScroll>
        {business.status === 'failed' && (
          <NetworkError
            layout="fitContent"
            error={business.error}
            isRetrying={business.isRetrying}
            onRefresh={business.retry}
          />
        )}
        {hasNumber && (
          <CardNumber key={losses} cardId={cardId} onLost={() => setLosses(losses + 1)} />
        )}
        <BillingAddressSection cardHolder={card?.cardHolder} />
        <Button emphasis="medium" trackingName="CardDetailsDoneButton" onPress={navigation.goBack}>
          {i18n.translate('done')}
        </Button>
        <Text variant="body-xs" color="text-secondary" textAlign="center" paddingHorizontal="400">
          {i18n.translate('Legal.CardDetails.disclaimer')}
        </Text>
      </SheetScroll>
    </SheetScreen>
  );
}

interface CardNumberProps {
  cardId: string;
  /**
   * The system has ended the page's process, as it may while the user types the number in another app. The page's
   * address works only once, so the number needs a new one.
   */
  onLost(): void;
}

function CardNumber({ cardId, onLost }: CardNumberProps) {
  const [i18n] = useI18n(cardDetailsStrings);
  const { showErrorToast } = useShowToast();
  const { isOpen, close } = useOwnScreen();
  const { iframeUrl, loading, hasFailed, fetchEncryptedKey } = useCardDetailsEncryptedKey(cardId);
  const fetchNow = useEffectEvent(fetchEncryptedKey);
  useEffect(() => onceSeenFor(0, () => void fetchNow()), []);

  function giveUp() {
    if (!isOpen()) return;
    showErrorToast(i18n.translate('cardDetailsError'));
    close();
  }
  if (hasFailed) return null;
  return (
    <SensitiveCardDetails
      loading={loading}
      iframeUrl={iframeUrl}
      onFailed={giveUp}
      onLost={onLost}
    />
  );
}

import { useI18n } from '@ledgora/i18n';
import { SheetScreen, SheetScroll } from '#components/screen';
import { WalletCard } from '#components/wallet-card';
import { type RouteParams, type ScreenProps, useResultNavigation } from '#core/navigation';
import { AddToWalletButton } from './AddToWalletButton';
import { addToWalletStrings } from './strings';
import { useAddCardPress } from './useAddCardPress';

/** Shows a card and adds it to the phone's wallet. */
export function AddToWalletBottomSheetScreen({ route }: ScreenProps<'AddToWalletSheet'>) {
  const [i18n] = useI18n(addToWalletStrings);
  return (
    <SheetScreen
      title={i18n.translate('title')}
      closeAccessibilityLabel={i18n.translate('dismissButton')}
      trackingName="AddToWalletSheetDismiss"
    >
      <AddToWalletBottomSheetContent {...route.params} />
    </SheetScreen>
  );
}

function AddToWalletBottomSheetContent({ card, wallet }: RouteParams['AddToWalletSheet']) {
  const { loading, addCard } = useAddCardPress(card, wallet);
  const { goBackWithResult } = useResultNavigation<'AddToWalletSheet'>();
  return (
    <SheetScroll gap="600">
      <WalletCard card={card} cardHolderName={card.holderName} />
      <AddToWalletButton
        loading={loading}
        onPress={async () => {
          if (await addCard()) goBackWithResult({ success: true });
        }}
      />
    </SheetScroll>
  );
}

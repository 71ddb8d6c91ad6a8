import { useI18n } from '@ledgora/i18n';
import { useDebouncedPresses } from '@ledgora/platform';
import { useState } from 'react';
import { IconButton } from '#components/icons';
import { NetworkError } from '#components/network-error';
import { HeaderTitle, SheetScreen, useScreenName } from '#components/screen';
import { type ScreenProps, useResultNavigation } from '#core/navigation';
import { recipientsStrings } from '../strings';
import { MethodList, RecipientList } from './lists';
import { useSheetRecipients } from './useSheetRecipients';

/** Lets the user select a recipient, and then a payment method. */
export function SelectRecipientSheetScreen({
  route: { params },
}: ScreenProps<'SelectRecipientSheet'>) {
  const [i18n] = useI18n(recipientsStrings);
  const { navigateWithResult, goBackWithResult } = useResultNavigation<'SelectRecipientSheet'>();
  const state = useSheetRecipients();
  const recipients = state.status === 'ready' ? state.data : [];
  const [chosenId, setChosenId] = useState<string>();
  const chosen = recipients.find(({ id }) => id === chosenId);
  // A double tap on a recipient must not press the payment method that appears in the same
  // position.
  useDebouncedPresses(chosen?.id ?? 'recipients');
  const methodsTitle = i18n.translate('selectAccount');
  useScreenName(chosen && methodsTitle);

  async function createRecipient() {
    const created = await navigateWithResult('AddRecipient', undefined, {
      coordinateAnimation: false,
    });
    if (created) goBackWithResult(created);
  }
  async function addPaymentMethod(recipientId: string) {
    const added = await navigateWithResult(
      'AddPaymentMethod',
      { recipientId },
      { coordinateAnimation: false },
    );
    if (added) goBackWithResult(added);
  }

  if (chosen)
    return (
      <SheetScreen
        key="methods"
        header={{
          left: (
            <IconButton
              type="chevron-left"
              emphasis="secondary"
              accessibilityLabel={i18n.translate('back')}
              trackingName="SelectRecipientSheetBackButton"
              onPress={() => setChosenId(undefined)}
            />
          ),
          middle: <HeaderTitle variant="body+">{methodsTitle}</HeaderTitle>,
        }}
      >
        <MethodList
          recipient={chosen}
          selectedId={params.selectedDeliveryMethodId}
          onSelect={goBackWithResult}
          onAddPaymentMethodPress={() => addPaymentMethod(chosen.id)}
        />
      </SheetScreen>
    );
  return (
    <SheetScreen
      key="recipients"
      title={i18n.translate('selectRecipient')}
      closeAccessibilityLabel={i18n.translate('close')}
      trackingName="SelectRecipientSheetDismiss"
      loading={state.status === 'loading'}
    >
      {state.status === 'failed' ? (
        <NetworkError error={state.error} isRetrying={state.isRetrying} onRefresh={state.retry} />
      ) : (
        <RecipientList
          recipients={recipients}
          selectedId={params.selectedRecipientId}
          onRecipientPress={({ id }) => setChosenId(id)}
          onCreateRecipientPress={createRecipient}
        />
      )}
    </SheetScreen>
  );
}

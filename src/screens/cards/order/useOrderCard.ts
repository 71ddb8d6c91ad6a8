import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useRef } from 'react';
import { type OrderCardMutation, useRefetchAfterMutation } from '#api';
import { useOrderCardMutation } from '#api/banking/cards';
import { useDialog } from '#components/dialogs';
import { isUserAuthCancelled } from '#core/errors';
import { type RouteParams, useOwnScreen, useResultNavigation } from '#core/navigation';
import { type Address, type AddressInput, CardKind } from '#core/schema';
import { type Outcome, useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { stripTypename } from './shippingAddress';
import { orderCardStrings } from './strings';

type CreatedCard = NonNullable<NonNullable<OrderCardMutation['createCard']>['card']>;
const isBankingCard = (card: CreatedCard): card is Extract<CreatedCard, { id: string }> =>
  'id' in card;

const tags = ['OrderCard', 'orderCard'];

/** Orders the card that the sheet was opened for, and closes the sheet once it is on its way. */
export function useOrderCard({
  cardHolderId,
  bankAccountId,
  refetchOnSuccess = true,
}: RouteParams['OrderCard']) {
  const [i18n] = useI18n(orderCardStrings);
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { isSubmitting, pay } = useSubmission();
  const [createCard] = useOrderCardMutation();
  const refetch = useRefetchAfterMutation();
  const { isOpen } = useOwnScreen();
  const { goBackWithResult } = useResultNavigation<'OrderCard'>();
  const { showDialog, hideDialog } = useDialog();
  /** One sheet orders one card, however long it stays open. */
  const keyOfSheet = useRef<string>(undefined);

  function showError(body = i18n.translate('OrderCardScreen.orderErrorBody')) {
    if (!isOpen()) return;
    showDialog({
      title: i18n.translate('OrderCardScreen.orderErrorTitle'),
      body,
      actions: [
        {
          label: i18n.translate('OrderCardScreen.orderErrorDismiss'),
          variant: 'tertiary',
          onPress: hideDialog,
        },
      ],
    });
  }

  /** Gives the bank's answer when it has taken the order. */
  async function send(address: Address, idempotencyKey: string) {
    const { data, errors } = await createCard({
      variables: {
        input: {
          fundingSource: { bankAccountId },
          idempotencyKey,
          kind: CardKind.Physical,
          cardHolderId,
          // The bank refuses one that lacks something, and it can be corrected.
          deliveryAddress: stripTypename(address) as AddressInput,
        },
      },
    });
    const answer = data?.createCard;
    const [refusal] = answer?.userErrors ?? [];
    if (answer && !refusal) return answer;
    if (!answer)
      Observability.logger.error({
        tags,
        message: 'createCard failed',
        metadata: { graphqlErrors: errors?.map(({ message }) => message) },
      });
    showError(refusal?.message || undefined);
    return undefined;
  }

  async function place(address: Address, idempotencyKey: string): Promise<Outcome> {
    try {
      const answer = await send(address, idempotencyKey);
      // A no to this request says nothing about one before it.
      if (!answer) return 'unknown';
      Observability.meter.increment({ name: 'order_card_success' });
      if (refetchOnSuccess) await refetch({ tags: ['OrderCard', 'refetch'], include: 'active' });
      const isKnown = refetchOnSuccess && isOpen();
      const { card } = answer;
      goBackWithResult(
        card && isBankingCard(card) ? { action: 'update', card } : { action: 'complete' },
      );
      // Whoever closed the sheet too early, or comes to a page that still offers the card, may order
      // again: it is the same card.
      return isKnown ? 'done' : 'unknown';
    } catch (error) {
      if (isUserAuthCancelled(error)) return 'unknown';
      Observability.logger.error({
        tags,
        message: 'createCard mutation threw an exception',
        error,
      });
      showError();
      return 'unknown';
    }
  }

  return {
    loading: isSubmitting,
    async orderCard(address: Address) {
      if (!tfaEnabled) return tfaSetupAlert();
      // The address may be corrected in between: it is still the same card.
      await pay({ cardFor: cardHolderId, bankAccountId }, ({ idempotencyKey }) => {
        keyOfSheet.current ??= idempotencyKey;
        return place(address, keyOfSheet.current);
      });
    },
  };
}

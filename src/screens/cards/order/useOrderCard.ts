import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { useState } from 'react';
import { type OrderCardMutation, useRefetchAfterMutation } from '#api';
import { useOrderCardMutation } from '#api/banking/cards';
import { useDialog } from '#components/dialogs';
import { isUserAuthCancelled } from '#core/errors';
import { type RouteParams, useOwnScreen, useResultNavigation } from '#core/navigation';
import { type Address, type AddressInput, CardKind } from '#core/schema';
import { useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { beginOrder, keyForOrder } from './openOrders';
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
  const { isSubmitting, submit } = useSubmission();
  const [createCard] = useOrderCardMutation();
  const refetch = useRefetchAfterMutation();
  const { isOpen } = useOwnScreen();
  const { goBackWithResult } = useResultNavigation<'OrderCard'>();
  const { showDialog, hideDialog } = useDialog();
  // One sheet orders one card, however often it is sent and whatever is corrected before.
  const order = `${cardHolderId} ${bankAccountId}`;
  const [idempotencyKey] = useState(() => keyForOrder(order));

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
  async function send(address: Address) {
    const end = beginOrder(order, idempotencyKey);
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
    if (answer) end(refusal ? 'refused' : 'placed');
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

  async function place(address: Address): Promise<'done' | undefined> {
    try {
      const answer = await send(address);
      if (!answer) return undefined;
      Observability.meter.increment({ name: 'order_card_success' });
      if (refetchOnSuccess) await refetch({ tags: ['OrderCard', 'refetch'], include: 'active' });
      const { card } = answer;
      goBackWithResult(
        card && isBankingCard(card) ? { action: 'update', card } : { action: 'complete' },
      );
      return 'done';
    } catch (error) {
      if (isUserAuthCancelled(error)) return undefined;
      Observability.logger.error({
        tags,
        message: 'createCard mutation threw an exception',
        error,
      });
      showError();
      return undefined;
    }
  }

  return {
    loading: isSubmitting,
    async orderCard(address: Address) {
      if (tfaEnabled) await submit(() => place(address));
      else tfaSetupAlert();
    },
  };
}

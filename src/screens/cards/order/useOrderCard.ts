import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { type OrderCardMutation, useRefetchAfterMutation } from '#api';
import { useOrderCardMutation } from '#api/banking/cards';
import { useDialog } from '#components/dialogs';
import { type RouteParams, useOwnScreen, useResultNavigation } from '#core/navigation';
import { type Address, type AddressInput, CardKind } from '#core/schema';
import { askBank, type BankAnswer, useSubmission } from '#core/submission';
import { use2FA } from '#identity';
import { stripTypename } from './shippingAddress';
import { orderCardStrings } from './strings';

type Order = NonNullable<OrderCardMutation['createCard']>;
type CreatedCard = NonNullable<Order['card']>;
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

  const ask = (address: Address, idempotencyKey: string) =>
    askBank(
      'createCard',
      () =>
        createCard({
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
        }),
      // An order may be taken before there is a card.
      (order) => (order.userErrors.length > 0 ? undefined : order),
    );

  async function tell(answer: BankAnswer<Order>) {
    if (answer.status === 'givenUp') return true;
    if (answer.status !== 'done') {
      const { userErrors, error, graphQLErrors } = answer;
      if (userErrors.length === 0)
        Observability.logger.error({
          tags,
          message: error ? 'createCard mutation threw an exception' : 'createCard failed',
          error,
          metadata: { graphqlErrors: graphQLErrors?.map(({ message }) => message) },
        });
      showError(userErrors[0]?.message || undefined);
      return true;
    }
    Observability.meter.increment({ name: 'order_card_success' });
    if (refetchOnSuccess) await refetch({ tags: ['OrderCard', 'refetch'], include: 'active' });
    const isKnown = refetchOnSuccess && isOpen();
    const { card } = answer.made;
    goBackWithResult(
      card && isBankingCard(card) ? { action: 'update', card } : { action: 'complete' },
    );
    // Whoever closed the sheet too early, or comes to a page that still offers the card, may order
    // again: it is the same card.
    return isKnown;
  }

  return {
    loading: isSubmitting,
    async orderCard(address: Address) {
      if (!tfaEnabled) return tfaSetupAlert();
      // The address may be corrected in between: it is still the same card.
      await pay(
        { cardFor: cardHolderId, bankAccountId },
        ({ idempotencyKey }) => ask(address, idempotencyKey),
        tell,
      );
    },
  };
}

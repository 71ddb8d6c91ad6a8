import { stripTypename } from '@apollo/client/utilities';
import { useI18n } from '@ledgora/i18n';
import { Observability } from '@ledgora/observability';
import { announce } from '@ledgora/platform';
import { type OrderedCardFragment, useBankingApolloClient, useRefetchAfterMutation } from '#api';
import { GetViewerCardIdsDocument, useOrderCardMutation } from '#api/banking/cards';
import { useAsk } from '#components/dialogs';
import { useTellResult } from '#components/toasts';
import {
  isNavigationPending,
  type RouteParams,
  useOwnScreen,
  useResultNavigation,
} from '#core/navigation';
import { type Address, type AddressInput, CardKind } from '#core/schema';
import {
  askBank,
  type BankAnswer,
  type BankFailure,
  blockNavigation,
  useSubmission,
} from '#core/submission';
import { use2FA } from '#identity';
import { unlessRefused } from '../unlessRefused';
import { formatAddress } from './shippingAddress';
import { orderCardStrings } from './strings';
import { useOrderedCard } from './useOrderedCard';

const isBankingCard = (card: object): card is OrderedCardFragment => 'id' in card;

/** The bank may accept an order before the card exists. */
interface Order {
  card?: OrderedCardFragment;
}

const tags = ['OrderCard', 'orderCard'];

/** Orders the card for which the sheet was opened, then closes the sheet. */
export function useOrderCard({
  cardHolderId,
  bankAccountId,
  refetchOnSuccess = true,
}: RouteParams['OrderCard']) {
  const [i18n] = useI18n(orderCardStrings);
  const { tfaEnabled, tfaSetupAlert } = use2FA();
  const { isSubmitting, pay } = useSubmission();
  const [createCard] = useOrderCardMutation();
  const { beginOrder, findOrdered, isCancelled } = useOrderedCard(bankAccountId);
  const client = useBankingApolloClient();
  const refetch = useRefetchAfterMutation();
  const { isOpen } = useOwnScreen();
  const { goBackWithResult } = useResultNavigation<'OrderCard'>();
  const ask = useAsk();
  const tellResult = useTellResult();

  const order = (address: Address, idempotencyKey: string): Promise<BankAnswer<Order>> =>
    askBank(
      () =>
        createCard({
          variables: {
            input: {
              fundingSource: { bankAccountId },
              idempotencyKey,
              kind: CardKind.Physical,
              cardHolderId,
              // The bank rejects inputs with a `__typename`, which Apollo adds to answers. An incomplete
              // address is refused, and the user can correct it.
              deliveryAddress: stripTypename(address) as AddressInput,
            },
          },
        }),
      (answer) => {
        const taken = unlessRefused(answer);
        return taken && (taken.card && isBankingCard(taken.card) ? { card: taken.card } : {});
      },
    );

  function tellFailure({ userErrors, error, graphQLErrors }: BankFailure) {
    if (userErrors.length === 0) {
      const message = error ? 'createCard mutation threw an exception' : 'createCard failed';
      Observability.logger.error({
        tags,
        message,
        error: error ?? new Error(message),
        metadata: { graphqlErrors: graphQLErrors?.map(({ message }) => message) },
      });
    }
    const body = userErrors[0]?.message || i18n.translate('OrderCardScreen.orderErrorBody');
    if (!isOpen()) return tellResult('failure', body);
    // Not awaited: the order has ended, and its button shows that. Navigation stays blocked until
    // the user has read this.
    void ask({
      title: i18n.translate('OrderCardScreen.orderErrorTitle'),
      body,
      actions: [
        {
          answer: 'ok',
          label: i18n.translate('OrderCardScreen.orderErrorDismiss'),
          variant: 'tertiary',
        },
      ],
    }).then(blockNavigation());
  }

  /**
   * Whether the pages that list the user's cards have this one. The bank may make it only later, or be unable to read
   * the cards.
   */
  function isListed(card: OrderedCardFragment | undefined) {
    const known = client.readQuery({ query: GetViewerCardIdsDocument });
    const cards = known?.business?.userCardHolder?.bankingCards;
    return !!card && (!known || !!cards?.some(({ id }) => id === card.id));
  }

  /**
   * Shows the success. Returns whether the user can see the new card, so that another order means
   * another card.
   */
  async function tellSuccess({ card }: Order, orderedTo: string) {
    Observability.meter.increment({ name: 'order_card_success' });
    const isLeftToPage = !refetchOnSuccess && isOpen();
    const isShown =
      isLeftToPage ||
      ((await refetch({ tags: ['OrderCard', 'refetch'], include: 'active' })) && isListed(card));
    const isKnown = refetchOnSuccess && isOpen() && isShown;
    const shipsTo = card?.deliveryDetails?.deliveryAddress;
    const address = shipsTo ? formatAddress(shipsTo) : orderedTo;
    // A toast is needed if an earlier attempt has sent the card elsewhere, or if the user won't see the card in a
    // list: the refresh has failed, or another screen is about to open.
    if (!isShown || !isOpen() || address !== orderedTo || isNavigationPending())
      tellResult('success', i18n.translate('OrderCardScreen.shipsTo', { address }));
    else announce(i18n.translate('OrderCardScreen.ordered'), { queue: true });
    goBackWithResult(card ? { action: 'update', card } : { action: 'complete' });
    // If the sheet was closed early, or the page below still offers the card, the user may order again: that is
    // the same card.
    return isKnown;
  }

  return {
    loading: isSubmitting,
    async orderCard(address: Address) {
      if (!tfaEnabled) return tfaSetupAlert();
      beginOrder();
      // A corrected address still means the same card.
      return pay(
        { cardFor: cardHolderId, bankAccountId },
        ({ idempotencyKey }) => order(address, idempotencyKey),
        (answer) => {
          if (answer.status === 'cancelled') return;
          if (answer.status !== 'done') return tellFailure(answer);
          return tellSuccess(answer.made, formatAddress(address));
        },
        {
          async find(payment) {
            const card = await findOrdered(payment);
            return card && { card };
          },
          isCancelled: ({ card }) => !!card && isCancelled(card.id),
          lastsUntilRead: true,
        },
      );
    },
  };
}

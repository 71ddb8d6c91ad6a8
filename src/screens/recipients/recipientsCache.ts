import type { ApolloCache, Reference } from '@apollo/client';
import type {
  CreateTransferDeliveryMethodMutation,
  CreateTransferRecipientMutation,
  DeleteTransferRecipientMutation,
} from '#api';
import { TransferRecipientFragmentDoc } from '#api/banking/recipients';

type Cache = ApolloCache<unknown>;
export type Recipient = NonNullable<
  NonNullable<CreateTransferRecipientMutation['createTransferRecipient']>['transferRecipient']
>;
export type DeliveryMethod = NonNullable<
  NonNullable<
    CreateTransferDeliveryMethodMutation['createTransferDeliveryMethod']
  >['transferDeliveryMethod']
>;

// For the `update` of mutations: writes the bank's answer to all cached lists, which then are up to
// date even if they can't be reloaded.

const referenceTo = (
  cache: Cache,
  type: 'TransferRecipient' | 'TransferDeliveryMethod',
  id: string,
) => cache.identify({ __typename: type, id });

export function addRecipient(
  cache: Cache,
  businessId: string | undefined,
  recipient: Recipient,
  method: DeliveryMethod,
) {
  const added = cache.writeFragment({
    fragment: TransferRecipientFragmentDoc,
    fragmentName: 'transferRecipient',
    data: {
      ...recipient,
      lastUsedDeliveryMethod: null,
      deliveryMethods: [method],
    },
  });
  if (added)
    append(
      cache,
      cache.identify({ __typename: 'Business', id: businessId }),
      'transferRecipients',
      added,
    );
}

export function addDeliveryMethod(cache: Cache, { id }: DeliveryMethod, recipientId: string) {
  const __ref = referenceTo(cache, 'TransferDeliveryMethod', id);
  if (__ref)
    append(cache, referenceTo(cache, 'TransferRecipient', recipientId), 'deliveryMethods', {
      __ref,
    });
}

/** Does nothing if the list has never been loaded. */
function append(cache: Cache, id: string | undefined, list: string, added: Reference) {
  cache.modify<Record<string, readonly Reference[]>>({
    id,
    fields: {
      [list]: (known) =>
        !Array.isArray(known) || known.some(({ __ref }) => __ref === added.__ref)
          ? known
          : [...known, added],
    },
  });
}

/** For mutations that delete a recipient. Apollo's lists skip deleted objects by themselves. */
export function forgetDeletedRecipient(
  cache: Cache,
  { data }: { data?: DeleteTransferRecipientMutation | null },
) {
  const { transferRecipient: deleted, userErrors } = data?.deleteTransferRecipient ?? {};
  if (deleted && !userErrors?.length)
    cache.evict({ id: referenceTo(cache, 'TransferRecipient', deleted.id) });
}

export function removeDeliveryMethods(cache: Cache, recipientId: string, ids: readonly string[]) {
  const gone = ids.map((id) => referenceTo(cache, 'TransferDeliveryMethod', id));
  cache.modify<{ lastUsedDeliveryMethod: Reference | null }>({
    id: referenceTo(cache, 'TransferRecipient', recipientId),
    fields: {
      lastUsedDeliveryMethod: (known) =>
        known && '__ref' in known && gone.includes(known.__ref) ? null : known,
    },
  });
  for (const id of gone) cache.evict({ id });
}

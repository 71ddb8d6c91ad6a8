import type { Destination } from '@ledgora/admin-auth';
import { Observability } from '@ledgora/observability';
import { useEffect, useEffectEvent, useState } from 'react';
import { findShopDomain } from '#components/links';
import { getItem, getStoredBusinessKey, getStoredDestinationKey, removeItem } from '#core/storage';
import { type Business, getShopDomainForBusiness, isDestinationActive } from './selection';

interface StoredChoice<Choice> {
  status: 'loading' | 'ready';
  choice?: Choice;
}

interface Search<Choice> {
  autoSelect: boolean;
  userId?: string;
  /** Undefined if they could not be loaded. */
  choices?: readonly Choice[];
  loading: boolean;
  find(userId: string, choices: readonly Choice[]): Promise<Choice | undefined>;
}

/** The user's last choice, once it has been found in the loaded list. */
function useStoredChoice<Choice>({ autoSelect, userId, choices, loading, find }: Search<Choice>) {
  const [result, setResult] = useState<StoredChoice<Choice>>({
    status: autoSelect ? 'loading' : 'ready',
  });
  const search = useEffectEvent(find);

  useEffect(() => {
    if (!autoSelect || !userId) return setResult({ status: 'ready' });
    setResult({ status: 'loading' });
    if (loading) return;
    if (!choices) return setResult({ status: 'ready' });
    let isWanted = true;
    search(userId, choices).then((choice) => {
      if (isWanted) setResult({ status: 'ready', choice });
    });
    return () => {
      isWanted = false;
    };
  }, [autoSelect, userId, choices, loading]);
  return result;
}

const logFailure = (tags: string[], message: string) => (error: unknown) => {
  Observability.logger.error({ tags, message, error });
  return undefined;
};

export function useStoredBusiness({
  autoSelect,
  userId,
  businesses,
  loadingBusinesses,
  hasMoreBusinesses,
  onInvalidStoredBusiness,
}: {
  autoSelect: boolean;
  userId?: string;
  businesses?: readonly Business[];
  loadingBusinesses: boolean;
  /** The list has more pages, so a business that isn't in it may still exist. */
  hasMoreBusinesses?: boolean;
  onInvalidStoredBusiness(): void;
}) {
  const { status, choice: business } = useStoredChoice<Business>({
    autoSelect,
    userId,
    choices: businesses,
    loading: loadingBusinesses,
    async find(user, listed) {
      const key = getStoredBusinessKey(user);
      const stored = await getItem<{ businessId: string }>(key).catch(
        logFailure(['useStoredBusiness', 'getItem'], 'Error getting stored business'),
      );
      if (!stored) return undefined;
      const found = listed.find(({ id }) => id === stored.businessId);
      if (found && getShopDomainForBusiness(found)) return found;
      if (!found && hasMoreBusinesses) return undefined;
      await removeItem(key).catch(
        logFailure(['useStoredBusiness', 'removeItem'], 'Error removing invalid stored business'),
      );
      onInvalidStoredBusiness();
      return undefined;
    },
  });
  return { status, business };
}

export function useStoredDestination({
  autoSelect,
  userId,
  destinations,
  loadingDestinations,
}: {
  autoSelect: boolean;
  userId?: string;
  destinations?: readonly Destination[];
  loadingDestinations: boolean;
}) {
  const { status, choice: destination } = useStoredChoice<Destination>({
    autoSelect,
    userId,
    choices: destinations,
    loading: loadingDestinations,
    async find(user, listed) {
      const stored = await getItem<{ shopDomain: string }>(getStoredDestinationKey(user)).catch(
        logFailure(['useStoredDestination', 'getItem'], 'Error getting stored destination'),
      );
      const found =
        stored && listed.find(({ webUrl }) => findShopDomain(webUrl) === stored.shopDomain);
      return found && isDestinationActive(found) ? found : undefined;
    },
  });
  return { status, destination };
}

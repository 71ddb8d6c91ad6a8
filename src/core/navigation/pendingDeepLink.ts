import { createEvent } from '@ledgora/platform';
import { isSameWorkplace, type Workplace } from '#core/business';
import type { DeepLink } from './deepLink';

export const PENDING_DEEP_LINK_TTL_MS = 300_000;

interface PendingDeepLink {
  link: DeepLink;
  /** The only shop and business for which the link is valid; absent if it is valid for all. */
  workplace?: Workplace;
  capturedAt: number;
}

let pending: PendingDeepLink | null = null;
const changed = createEvent<void>();

function replace(next: PendingDeepLink | null) {
  if (next === pending) return;
  pending = next;
  changed.emit();
}

/** Stores a deep link until it can be opened. A newer one replaces it. */
export const capturePendingDeepLink = (link: DeepLink, workplace?: Workplace): void =>
  replace({ link, workplace, capturedAt: Date.now() });

/** Returns the pending link and clears it; null if it has expired or is for another business. */
export function consumePendingDeepLink(workplace?: Workplace): DeepLink | null {
  if (!pending) return null;
  const { link, workplace: own, capturedAt } = pending;
  replace(null);
  const belongsHere = !own || (!!workplace && isSameWorkplace(own, workplace));
  return belongsHere && Date.now() - capturedAt <= PENDING_DEEP_LINK_TTL_MS ? link : null;
}

export const hasPendingDeepLink = (): boolean => pending !== null;

export const subscribeToPendingDeepLink = changed.subscribe;

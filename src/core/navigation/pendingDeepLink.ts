export const PENDING_DEEP_LINK_TTL_MS = 300_000;

let pending: { url: string; capturedAt: number } | null = null;
const subscribers = new Set<() => void>();
const notify = () => {
  for (const subscriber of subscribers) subscriber();
};

/** Keeps a link that came before the tabs stood. A newer link replaces an older one. */
export function capturePendingDeepLink(url: string): void {
  pending = { url, capturedAt: Date.now() };
  notify();
}

/** Hands over the waiting link once, unless it has waited for too long. */
export function consumePendingDeepLink(): string | null {
  if (!pending) return null;
  const { url, capturedAt } = pending;
  pending = null;
  notify();
  return Date.now() - capturedAt <= PENDING_DEEP_LINK_TTL_MS ? url : null;
}

export const hasPendingDeepLink = (): boolean => pending !== null;

export function subscribeToPendingDeepLink(subscriber: () => void): () => void {
  subscribers.add(subscriber);
  return () => subscribers.delete(subscriber);
}

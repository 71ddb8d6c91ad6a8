import { appState, onceSeenFor } from '@ledgora/platform';

/** After the user's return, the network belongs to the first screen's own requests. */
const QUIET_DELAY = 2000;

interface Cached {
  id: string;
  destroy(): void;
}

interface CacheNotifier {
  cachePoolHit(): void;
  cachePoolMiss(): void;
  memoryWarning(): void;
}

interface CacheOptions<Client> {
  /** How many unused clients are kept. */
  maxCount: number;
  createWebView(): Client;
  notifier?: CacheNotifier;
}

interface Entry<Client> {
  client: Client;
  /** The function that has initialized the client. */
  initializer?: (client: Client) => void;
  isWaiting: boolean;
}

/** A pool of web views, because creating one and loading its first page is slow. */
export function createWebViewCache<Client extends Cached>(options: CacheOptions<Client>) {
  const { maxCount, createWebView, notifier } = options;
  const entries = new Map<string, Entry<Client>>();
  const protectedIds = new Set<string>();
  let initializer: ((client: Client) => void) | undefined;
  let cleanup: ((client: Client) => void) | undefined;

  const waiting = () => [...entries.values()].filter(({ isWaiting }) => isWaiting);

  function build(isWaiting: boolean): Client {
    const client = createWebView();
    entries.set(client.id, { client, initializer, isWaiting });
    initializer?.(client);
    return client;
  }
  function drop({ client }: Entry<Client>) {
    entries.delete(client.id);
    client.destroy();
  }

  function populate() {
    if (maxCount > 0 && waiting().length === 0) build(true);
  }

  appState.onMemoryWarning(() => {
    waiting().forEach(drop);
    notifier?.memoryWarning();
  });
  // Hidden pages go on using memory, and the system kills the largest apps in the background first.
  let cancelReplacement = () => {};
  appState.subscribe((state) => {
    if (state !== 'background' || waiting().length === 0) return;
    waiting().forEach(drop);
    cancelReplacement = onceSeenFor(QUIET_DELAY, populate);
  });

  return {
    /** Initializes each new client. Clients of an earlier initializer aren't reused. */
    setClientInitializer(next: (client: Client) => void) {
      initializer = next;
      waiting().forEach(drop);
    },
    /** Cleans a released client for its next use. */
    setCleanupOnRelease(next: (client: Client) => void) {
      cleanup = next;
    },

    /** Creates a client in advance, unless there is an unused one. */
    populate,
    getWebViewClient(): Client {
      const [entry] = waiting();
      if (!entry) {
        notifier?.cachePoolMiss();
        // This one returns to the pool.
        cancelReplacement();
        return build(false);
      }
      notifier?.cachePoolHit();
      entry.isWaiting = false;
      return entry.client;
    },
    getWebViewClientById: (id: string): Client | undefined => entries.get(id)?.client,
    /** Whether a screen has taken this client. False once it is released or destroyed. */
    isTaken: (id: string): boolean => entries.get(id)?.isWaiting === false,
    /** Returns a client to the pool, unless it is protected. A discarded one is destroyed. */
    releaseWebViewClient({ id }: Pick<Client, 'id'>, isDiscarded = false) {
      const entry = entries.get(id);
      if (!entry || entry.isWaiting || protectedIds.has(id)) return;
      const isOutdated = entry.initializer !== initializer;
      if (isDiscarded || isOutdated || waiting().length >= maxCount) return drop(entry);
      cleanup?.(entry.client);
      entry.isWaiting = true;
    },

    /** Reserves a client: it is neither reused nor dropped to save memory. */
    addProtectedId(id: string) {
      protectedIds.add(id);
      const entry = entries.get(id);
      if (entry) entry.isWaiting = false;
    },
    resetProtectedIds: () => protectedIds.clear(),
    /** Destroys all clients, including those in use. */
    reset() {
      cancelReplacement();
      [...entries.values()].forEach(drop);
    },
  };
}

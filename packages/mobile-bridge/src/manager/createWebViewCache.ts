import { appState } from '@ledgora/platform';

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
  /** How many clients may wait to be used. */
  maxCount: number;
  createWebView(): Client;
  notifier?: CacheNotifier;
}

interface Entry<Client> {
  client: Client;
  /** The function that has set the client up. */
  initializer?: (client: Client) => void;
  isWaiting: boolean;
}

/** Keeps web views that already stand, because building one and loading its first page takes long. */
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
  // A page that nobody sees works on, and the system closes the largest apps in the background first.
  let isMissing = false;
  appState.subscribe((state) => {
    if (state === 'background') {
      isMissing ||= waiting().length > 0;
      waiting().forEach(drop);
    } else if (state === 'active' && isMissing) {
      isMissing = false;
      populate();
    }
  });

  return {
    /** Sets up each client from now on. Those that another one has set up are used no more. */
    setClientInitializer(next: (client: Client) => void) {
      initializer = next;
      waiting().forEach(drop);
    },
    /** Makes a client that somebody has used fit for the next one. */
    setCleanupOnRelease(next: (client: Client) => void) {
      cleanup = next;
    },

    /** Builds a client ahead of need, unless one waits already. */
    populate,
    getWebViewClient(): Client {
      const [entry] = waiting();
      if (!entry) {
        notifier?.cachePoolMiss();
        return build(false);
      }
      notifier?.cachePoolHit();
      entry.isWaiting = false;
      return entry.client;
    },
    getWebViewClientById: (id: string): Client | undefined => entries.get(id)?.client,
    /** A protected client stays as it is; one that is discarded goes for good. */
    releaseWebViewClient({ id }: Pick<Client, 'id'>, isDiscarded = false) {
      const entry = entries.get(id);
      if (!entry || entry.isWaiting || protectedIds.has(id)) return;
      const isOutdated = entry.initializer !== initializer;
      if (isDiscarded || isOutdated || waiting().length >= maxCount) return drop(entry);
      cleanup?.(entry.client);
      entry.isWaiting = true;
    },

    /** Nobody else gets this client, and it isn't dropped to save memory, until it is released. */
    addProtectedId(id: string) {
      protectedIds.add(id);
      const entry = entries.get(id);
      if (entry) entry.isWaiting = false;
    },
    resetProtectedIds: () => protectedIds.clear(),
    /** Destroys all clients, also those that are in use. */
    reset() {
      isMissing = false;
      [...entries.values()].forEach(drop);
    },
  };
}

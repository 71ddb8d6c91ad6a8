import type { Destination, DestinationsResult } from '@ledgora/admin-auth';
import { Observability } from '@ledgora/observability';
import { useOnAppRefocus, useOnNetworkBack } from '@ledgora/platform';
import {
  createContext,
  type PropsWithChildren,
  useCallback,
  useContext,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { useIdentityContext } from '#core/account';

interface DestinationsState {
  /** The stores that the account has access to; undefined until they have loaded. */
  destinations?: readonly Destination[];
  loading: boolean;
  error?: Error;
}

interface Destinations extends DestinationsState {
  fetchDestinations(): Promise<void>;
  resetDestinations(): void;
}

const nothingYet: DestinationsState = { loading: true };
const DestinationsContext = createContext<Destinations | undefined>(undefined);

export function useDestinations(): Destinations {
  const destinations = useContext(DestinationsContext);
  if (!destinations) throw new Error('useDestinations must be used within DestinationsProvider');
  return destinations;
}

const nothing = () => {};
/** Clears the list of stores. Does nothing outside the provider. */
export const useResetDestinations = () =>
  useContext(DestinationsContext)?.resetDestinations ?? nothing;

const allStores = ({ organization, orphanedDestination }: DestinationsResult) => [
  ...organization.items.flatMap(({ destination }) => destination.items),
  ...orphanedDestination.items,
];

/** Loads the stores of the signed-in user. */
export function DestinationsProvider({ children }: PropsWithChildren) {
  const { account, adminAuth } = useIdentityContext();
  const [state, setState] = useState(nothingYet);
  const newestRequest = useRef(0);

  const fetchDestinations = useCallback(async () => {
    const request = ++newestRequest.current;
    const finish = (changes: Partial<DestinationsState>) => {
      // Another user may have signed in since.
      if (request === newestRequest.current)
        setState((before) => ({ ...before, loading: false, ...changes }));
    };
    if (!account) return finish({ destinations: undefined, error: new Error('Account not found') });
    setState((before) => ({ ...before, loading: true }));
    try {
      const result = await adminAuth.getDestinations(account, false);
      finish({ destinations: allStores(result), error: undefined });
    } catch (thrown) {
      const error = thrown instanceof Error ? thrown : new Error('Failed to fetch destinations');
      Observability.logger.error({
        tags: ['useDestinations', 'fetchDestinations'],
        message: error.message,
        error,
      });
      finish({ error });
    }
  }, [account, adminAuth]);

  useEffect(() => void fetchDestinations(), [fetchDestinations]);
  // Without the list, or with a single store in it, the user can't open the list of businesses, which
  // would load it again.
  useOnAppRefocus(() => {
    if (account && (state.error || state.destinations?.length === 1)) void fetchDestinations();
  });
  useOnNetworkBack(() => {
    if (account && state.error) void fetchDestinations();
  });

  const resetDestinations = useCallback(() => {
    newestRequest.current += 1;
    setState(nothingYet);
  }, []);
  const value = useMemo(
    () => ({ ...state, fetchDestinations, resetDestinations }),
    [state, fetchDestinations, resetDestinations],
  );
  return <DestinationsContext value={value}>{children}</DestinationsContext>;
}

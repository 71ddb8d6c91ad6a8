import { useOnAppRefocus } from '@ledgora/platform';
import { useMemo, useRef } from 'react';
import type { FundaraLineAccountOverviewQuery } from '#api';
import { useFundaraLineAccountOverviewQuery } from '#api/bankingDrovanneProxy/lending';
import { useBusinessQuery, useRootBusinessPublicUuid } from '#core/business';
import { IS_INTERNAL_BUILD } from '#core/settings';
import { type LineOfCreditAccount, mapAccountOverview } from './lineOfCreditAccount';
import { SCENARIO_FIXTURES, type ScenarioKey } from './scenarios';

const DRAWS_PER_PAGE = 10;

interface LineOfCreditState {
  account?: LineOfCreditAccount;
  loading: boolean;
  error?: Error;
  hasNextPage: boolean;
  loadMoreDraws(): void;
}

/** The line of credit of the business, or a made-up one in its place. */
export function useLineOfCreditAccount({
  debugScenario,
}: {
  debugScenario?: ScenarioKey;
}): LineOfCreditState {
  const fixture = IS_INTERNAL_BUILD && debugScenario && SCENARIO_FIXTURES[debugScenario];
  const publicUuid = useRootBusinessPublicUuid();
  const business = useBusinessQuery();
  const isSkipped = !!fixture || business.loading || !publicUuid;
  const { data, previousData, loading, error, fetchMore, refetch } =
    useFundaraLineAccountOverviewQuery({
      variables: { first: DRAWS_PER_PAGE },
      fetchPolicy: 'network-only',
      notifyOnNetworkStatusChange: true,
      skip: isSkipped,
    });
  // A failed request takes away nothing that was shown.
  const overview =
    data?.toravelAccount ?? (loading || error ? previousData?.toravelAccount : undefined);
  const account = useMemo(() => mapAccountOverview(overview), [overview]);
  const { hasNextPage = false, endCursor } = overview?.tranches.pageInfo ?? {};

  const isLoadingMore = useRef(false);
  async function loadMoreDraws() {
    if (isLoadingMore.current || !hasNextPage || !endCursor) return;
    isLoadingMore.current = true;
    try {
      await fetchMore({
        variables: { first: DRAWS_PER_PAGE, after: endCursor },
        updateQuery: (previous, { fetchMoreResult }) => mergeTranches(previous, fetchMoreResult),
      });
    } catch {
      // Whoever wants more can press "Show more" again.
    } finally {
      isLoadingMore.current = false;
    }
  }

  /** Loads all draws that were shown, in one request. */
  async function loadAgain() {
    if (isSkipped || isLoadingMore.current) return;
    if (!overview) return refetch();
    return fetchMore({
      variables: { first: Math.max(DRAWS_PER_PAGE, overview.tranches.nodes.length), after: null },
      updateQuery: (previous, { fetchMoreResult }) =>
        fetchMoreResult?.toravelAccount ? fetchMoreResult : previous,
    });
  }
  // What was owed yesterday isn't what is owed today.
  useOnAppRefocus(() => void loadAgain().catch(() => {}));

  if (fixture)
    return { account: fixture, loading: false, hasNextPage: false, loadMoreDraws: () => {} };
  const isBusinessMissing = !business.loading && !business.error && !publicUuid;
  return {
    account,
    loading: business.loading || loading,
    error:
      business.error ??
      error ??
      (isBusinessMissing
        ? new Error('Business public UUID is unavailable for Fundara Line account overview')
        : undefined),
    hasNextPage,
    loadMoreDraws: () => void loadMoreDraws(),
  };
}

/** The newest page also knows the balances best. */
export function mergeTranches(
  previous: FundaraLineAccountOverviewQuery,
  next: FundaraLineAccountOverviewQuery | undefined,
): FundaraLineAccountOverviewQuery {
  const [shown, added] = [previous.toravelAccount, next?.toravelAccount];
  if (!added) return previous;
  const nodes = [...(shown?.tranches.nodes ?? []), ...added.tranches.nodes];
  return { toravelAccount: { ...added, tranches: { ...added.tranches, nodes } } };
}

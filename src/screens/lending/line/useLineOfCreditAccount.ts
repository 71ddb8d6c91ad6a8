import { useEffect, useEffectEvent, useMemo, useRef } from 'react';
import { useFundaraLineAccountOverviewQuery } from '#api/bankingDrovanneProxy/lending';
import { useReloadOnReturn, useTellFailedRefresh } from '#components/screen-data';
import { useBusinessQuery, useRootBusinessPublicUuid } from '#core/business';
import { IS_INTERNAL_BUILD } from '#core/settings';
import { type LineOfCreditAccount, mapAccountOverview, mergeTranches } from './lineOfCreditAccount';
import { SCENARIO_FIXTURES, type ScenarioKey } from './scenarios';

const DRAWS_PER_PAGE = 10;

interface LineOfCreditState {
  account?: LineOfCreditAccount;
  loading: boolean;
  error?: Error;
  hasNextPage: boolean;
  loadMoreDraws(): void;
}

/** Loads the business's line of credit, or returns the sample data of a scenario. */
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
  // The earlier data stays visible while a request runs, and if it fails.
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
      // The user can press "Show more" again.
    } finally {
      isLoadingMore.current = false;
    }
  }

  /** Reloads all draws that are shown, in one request. */
  async function loadAgain() {
    if (isSkipped || isLoadingMore.current) return;
    if (!overview) return refetch();
    const { data: newest, errors } = await fetchMore({
      variables: { first: Math.max(DRAWS_PER_PAGE, overview.tranches.nodes.length), after: null },
      updateQuery: (previous, { fetchMoreResult }) =>
        fetchMoreResult?.toravelAccount ? fetchMoreResult : previous,
    });
    // Errors in an answer don't reject here, and what they concern comes from the cache.
    if (errors?.length || !newest?.toravelAccount)
      throw new Error('The answer lacks the line of credit');
  }
  useReloadOnReturn(loadAgain, error);

  const tellFailure = useTellFailedRefresh();
  const tellGaps = useEffectEvent(() => {
    if (error && account) tellFailure(error);
  });
  useEffect(() => {
    if (!loading) tellGaps();
  }, [loading]);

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

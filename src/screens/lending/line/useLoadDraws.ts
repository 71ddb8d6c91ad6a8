import { type FundaraLineAccountOverviewQuery, useBankingDrovanneProxyApolloClient } from '#api';
import { FundaraLineAccountOverviewDocument } from '#api/bankingDrovanneProxy/lending';
import { useFetchLatest } from '#components/screen-data';
import { type LineOfCreditTranche, mapAccountOverview, mergeTranches } from './lineOfCreditAccount';

const DRAWS_PER_PAGE = 50;

/** Loads all pages of draws; throws if one of them fails. */
export function useLoadDraws() {
  const askForPage = useFetchLatest(
    FundaraLineAccountOverviewDocument,
    ({ toravelAccount }) => toravelAccount,
    { client: useBankingDrovanneProxyApolloClient(), skipsCache: true },
  );
  return async (): Promise<LineOfCreditTranche[]> => {
    let overview: FundaraLineAccountOverviewQuery = { toravelAccount: null };
    let after: string | null | undefined;
    do {
      const toravelAccount = await askForPage({ first: DRAWS_PER_PAGE, after });
      overview = mergeTranches(overview, { toravelAccount });
      const { hasNextPage, endCursor } = toravelAccount.tranches.pageInfo;
      after = hasNextPage ? endCursor : undefined;
    } while (after);
    return mapAccountOverview(overview.toravelAccount)?.tranches.nodes ?? [];
  };
}

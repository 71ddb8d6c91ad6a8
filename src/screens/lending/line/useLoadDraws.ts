import { type FundaraLineAccountOverviewQuery, useBankingDrovanneProxyApolloClient } from '#api';
import { FundaraLineAccountOverviewDocument } from '#api/bankingDrovanneProxy/lending';
import { type LineOfCreditTranche, mapAccountOverview } from './lineOfCreditAccount';
import { mergeTranches } from './useLineOfCreditAccount';

const DRAWS_PER_PAGE = 50;

/** Reads all draws that the line has now, however many pages they fill, or fails. */
export function useLoadDraws() {
  const client = useBankingDrovanneProxyApolloClient();
  return async (): Promise<LineOfCreditTranche[]> => {
    let overview: FundaraLineAccountOverviewQuery = { toravelAccount: null };
    let after: string | null | undefined;
    do {
      const { data, errors } = await client.query({
        query: FundaraLineAccountOverviewDocument,
        variables: { first: DRAWS_PER_PAGE, after },
        fetchPolicy: 'no-cache',
      });
      if (errors?.length || !data?.toravelAccount)
        throw new Error('The draws of the line of credit could not be loaded');
      overview = mergeTranches(overview, data);
      const { hasNextPage, endCursor } = data.toravelAccount.tranches.pageInfo;
      after = hasNextPage ? endCursor : undefined;
    } while (after);
    return mapAccountOverview(overview.toravelAccount)?.tranches.nodes ?? [];
  };
}

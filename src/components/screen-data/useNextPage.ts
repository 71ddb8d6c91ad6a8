import { useOnNetworkBack } from '@ledgora/platform';
import { useState } from 'react';

/** The next page of a list that the server returns in pages. */
export interface NextPage {
  /** "none" once the list is complete. */
  status: 'none' | 'waiting' | 'loading' | 'failed';
  load(): void;
}

interface PageInfo {
  hasNextPage: boolean;
  endCursor?: string | null;
}
type FetchMore = (options: { variables: { after: string } }) => Promise<{
  errors?: readonly unknown[];
}>;

/**
 * Loads the next page of a list: call `load` at its end, and show `NextPageRow` below its last row.
 */
export function useNextPage(pageInfo: PageInfo | undefined, fetchMore: FetchMore): NextPage {
  // Valid only for the page that it loads, since each search has pages of its own.
  const [attempt, setAttempt] = useState<{ after: string; status: 'loading' | 'failed' }>();
  const after = pageInfo?.hasNextPage ? pageInfo.endCursor : undefined;
  const status = !after ? 'none' : attempt?.after === after ? attempt.status : 'waiting';

  async function load() {
    if (!after || status === 'loading') return;
    setAttempt({ after, status: 'loading' });
    const failed = await fetchMore({ variables: { after } }).then(
      ({ errors }) => !!errors?.length,
      () => true,
    );
    setAttempt((latest) => {
      if (latest?.after !== after) return latest;
      return failed ? { after, status: 'failed' } : undefined;
    });
  }
  useOnNetworkBack(() => {
    if (status === 'failed') void load();
  });
  return { status, load: () => void load() };
}

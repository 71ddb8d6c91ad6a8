import { Observability } from '@ledgora/observability';
import { keyboard } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffectEvent, useState } from 'react';
import { useRefetchTransactionQueries } from '#api';

/** Reports the failure without the query, which would carry the user's search text. */
export const logFailedSearch = (error: unknown) =>
  Observability.logger.error({
    tags: ['TimelineScreen'],
    message: 'Search query failed',
    error: error as Error,
  });

/** Whether the search bar is open, and the text that was last sent from it. */
export function useTimelineSearch() {
  const [search, setSearch] = useState<{ description?: string }>();
  const refetch = useRefetchTransactionQueries();

  // When the user leaves, search results stay open for their return; an empty search bar closes.
  const onLeave = useEffectEvent(() => {
    if (!search) return;
    keyboard.dismiss();
    if (!search.description) setSearch(undefined);
  });
  useFocusEffect(useCallback(() => () => onLeave(), []));

  return {
    isOpen: !!search,
    description: search?.description,
    open: () => setSearch({}),
    submit: (text: string) => setSearch({ description: text || undefined }),
    close() {
      setSearch(undefined);
      if (search?.description) refetch().catch(logFailedSearch);
    },
  };
}

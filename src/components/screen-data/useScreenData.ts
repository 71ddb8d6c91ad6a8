import type { ObservableQuery, QueryResult, RefetchQueriesResult } from '@apollo/client';
import { useI18n } from '@ledgora/i18n';
import { useOnAppRefocus, useOnNetworkBack } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent, useRef, useState } from 'react';
import { useShowToast } from '#components/toasts';
import { useRootBusinessPublicUuid } from '#core/business';
import { isTfaSetupRequired, isUserAuthCancelled } from '#core/errors';
import { useOwnScreen } from '#core/navigation';
import { screenDataStrings } from './strings';

/** What a person finds on a screen that shows something from the servers. */
export type ScreenData<Data> =
  | { status: 'loading' }
  | { status: 'failed'; error: unknown; retry(): Promise<void>; isRetrying: boolean }
  | { status: 'ready'; data: Data; isRefreshing: boolean; refresh(): Promise<void> };

interface Options {
  /** Refreshes other screens too that show money, as `useRefetchTransactionQueries` does. */
  refetch?: () => RefetchQueriesResult<any>;
}

/**
 * Reads a query as the situations that a person can be in. `pick` takes out of the answer what the
 * screen shows; an answer without it is a failure.
 *
 * What has been loaded stays when a refresh fails, and a toast says so. A failed screen loads again
 * when it is shown again and when the network is back; so does one with money whose refresh has failed.
 */
export function useScreenData<Answer, Data>(
  query: QueryResult<Answer, any>,
  pick: (answer: Answer) => Data | null | undefined,
  { refetch }: Options = {},
): ScreenData<Data> {
  const [reload, setReload] = useState<'retry' | 'refresh'>();
  const tellFailure = useTellFailedRefresh();

  const found = query.data && pick(query.data);
  const data = useLastFound(found, query.variables);
  const isFailed = data === undefined && query.called && !query.loading;

  /** Gives what went wrong, if anything did. */
  async function load(): Promise<unknown> {
    try {
      const { data, error } = await newAnswer(query, refetch);
      const isComplete = data && isThere(pick(data));
      return isComplete ? undefined : (error ?? incomplete());
    } catch (error) {
      return error;
    }
  }

  async function retry() {
    if (reload) return;
    setReload('retry');
    await load();
    setReload(undefined);
  }

  async function refresh() {
    if (reload) return;
    setReload('refresh');
    const failure = await load();
    setReload(undefined);
    if (failure) tellFailure(failure);
  }

  function loadIfFailed() {
    // Whoever gave up proving who they are would be asked again on the way back from it.
    if (isUserAuthCancelled(query.error)) return;
    if (isFailed) void retry();
    // People look here whether money has moved, and it may have while there was no reception.
    else if (refetch && query.error) void refresh();
  }
  const onShownAgain = useEffectEvent(() => {
    // Otherwise each look at this screen would ask the user to set up two-step authentication. Retry does.
    if (!isTfaSetupRequired(query.error)) loadIfFailed();
  });
  useFocusEffect(useCallback(() => onShownAgain(), []));
  useOnAppRefocus(loadIfFailed);
  useOnNetworkBack(loadIfFailed);

  // What the phone still knew is on screen while the servers are asked for news.
  const isUpdating = query.loading && data !== undefined && !reload;
  const wasUpdating = useRef(false);
  const tellFailedUpdate = useEffectEvent(() => {
    if (query.error || !isThere(found)) tellFailure(query.error);
  });
  useEffect(() => {
    if (wasUpdating.current && !isUpdating) tellFailedUpdate();
    wasUpdating.current = isUpdating;
  }, [isUpdating]);

  if (data !== undefined)
    return { status: 'ready', data, isRefreshing: reload === 'refresh', refresh };
  if (!isFailed) return { status: 'loading' };
  return {
    status: 'failed',
    error: query.error ?? incomplete(),
    retry,
    isRetrying: !!reload,
  };
}

const isThere = <Data>(found: Data | null | undefined): found is Data =>
  found !== undefined && found !== null;
const incomplete = () => new Error('The answer lacks what was asked for');

/** Of all that is refreshed together, only the screen's own answer tells how it went. */
function newAnswer<Answer>(query: QueryResult<Answer, any>, refetch: Options['refetch']) {
  const shared = refetch?.();
  shared?.catch(() => {});
  const own = shared?.queries.indexOf(query.observable as ObservableQuery<any>) ?? -1;
  return shared && own >= 0
    ? (shared.results[own] as ReturnType<typeof query.refetch>)
    : query.refetch();
}

/** Keeps what was found for the same question, asked for the same business. */
function useLastFound<Data>(found: Data | null | undefined, variables: unknown) {
  const question = JSON.stringify([useRootBusinessPublicUuid(), variables]);
  const last = useRef<{ question: string; data: Data }>(undefined);
  if (isThere(found)) last.current = { question, data: found };
  return last.current?.question === question ? last.current.data : undefined;
}

function useTellFailedRefresh() {
  const [i18n] = useI18n(screenDataStrings);
  const { showErrorToast } = useShowToast();
  const { isOnTop } = useOwnScreen();
  return (error: unknown) => {
    // Whoever has gone on to another screen would take it for that one's failure.
    if (isOnTop() && !isUserAuthCancelled(error)) showErrorToast(i18n.translate('refreshFailed'));
  };
}

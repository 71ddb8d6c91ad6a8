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

/** The states of a screen that shows data from the server. */
export type ScreenData<Data> =
  | { status: 'loading' }
  | { status: 'failed'; error: unknown; retry(): Promise<void>; isRetrying: boolean }
  | { status: 'ready'; data: Data; isRefreshing: boolean; refresh(): Promise<void> };

interface Options {
  /**
   * For screens with money: also refreshes the others that show it, like
   * `useRefetchTransactionQueries`.
   */
  refetch?: () => RefetchQueriesResult<any>;
}

/**
 * Turns a query into the states of a screen. `pick` returns the part of the answer that the screen
 * shows; an answer without it is a failure. After a failed refresh the loaded data stays, and a
 * toast reports the failure. A failed screen is loaded again when it is shown again and when the
 * network is back; a screen with money also after a failed refresh.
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

  /** Returns the error, if there was one. */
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
    // The user has cancelled two-step authentication, and closing its page also counts as showing
    // the screen again. A retry would ask them once more.
    if (isUserAuthCancelled(query.error)) return;
    if (isFailed) void retry();
    // The user checks here whether money has moved, which may have happened while they were
    // offline.
    else if (refetch && query.error) void refresh();
  }
  const onShownAgain = useEffectEvent(() => {
    // Otherwise each look at this screen would ask the user to set up two-step authentication. Retry does.
    if (!isTfaSetupRequired(query.error)) loadIfFailed();
  });
  useFocusEffect(useCallback(() => onShownAgain(), []));
  useOnAppRefocus(loadIfFailed);
  useOnNetworkBack(loadIfFailed);

  // Cached data is shown while the query loads the present state.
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

/** Refetches all queries that show money, but waits only for the screen's own. */
function newAnswer<Answer>(query: QueryResult<Answer, any>, refetch: Options['refetch']) {
  const shared = refetch?.();
  shared?.catch(() => {});
  const own = shared?.queries.indexOf(query.observable as ObservableQuery<any>) ?? -1;
  return shared && own >= 0
    ? (shared.results[own] as ReturnType<typeof query.refetch>)
    : query.refetch();
}

/** Keeps the last data for the same variables and the same business. */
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
    // On another screen, the toast would seem to be about that one.
    if (isOnTop() && !isUserAuthCancelled(error)) showErrorToast(i18n.translate('refreshFailed'));
  };
}

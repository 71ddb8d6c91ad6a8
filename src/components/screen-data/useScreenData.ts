import type { ObservableQuery, QueryResult, RefetchQueriesResult } from '@apollo/client';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useRootBusinessPublicUuid } from '#core/business';
import { hasGaps, isMissingPermissionError, isUserAuthCancelled } from '#core/errors';
import { useReloadOnReturn } from './useReloadOnReturn';
import { useTellFailedRefresh } from './useTellFailedRefresh';

/** The states of a screen that shows data from the server. */
export type ScreenData<Data> =
  | { status: 'loading' }
  | { status: 'failed'; error: unknown; retry(): Promise<void>; isRetrying: boolean }
  | { status: 'ready'; data: Data; isRefreshing: boolean; refresh(): Promise<void> };

interface Options {
  /**
   * For screens with money: a refresh by the user also refreshes the others that show it, like
   * `useRefetchTransactionQueries`.
   */
  refetch?: () => RefetchQueriesResult<any>;
}

/**
 * Turns a query into the states of a screen. `pick` returns the part of the answer that the screen
 * shows; an answer without it is a failure. After a failed refresh the loaded data stays, and a
 * toast reports the failure. The screen loads again by itself when the user returns to the app, and
 * after a failure when it is shown again or the network is back.
 */
export function useScreenData<Answer, Data>(
  query: QueryResult<Answer, any>,
  pick: (answer: Answer) => Data | null | undefined,
  { refetch }: Options = {},
): ScreenData<Data> {
  const [reload, setReload] = useState<'retry' | 'refresh'>();
  const tellFailure = useTellFailedRefresh();

  const found = query.data && pick(query.data);
  const data = useLastFound(found, query.variables, query.error);
  const isFailed = data === undefined && query.called && !query.loading;
  const error = query.error ?? (isFailed ? incomplete() : undefined);

  async function load(refetchAll?: Options['refetch']) {
    const { data, error, errors } = await newAnswer(query, refetchAll);
    if (hasGaps(errors) || !data || !isThere(pick(data))) throw error ?? incomplete();
  }

  async function retry() {
    if (reload) return;
    setReload('retry');
    await load().catch(() => {});
    setReload(undefined);
  }

  async function refresh() {
    if (reload) return;
    setReload('refresh');
    await load(refetch).catch(tellFailure);
    setReload(undefined);
  }

  useReloadOnReturn(async () => {
    // What isn't cached is secret, and may need another proof of identity.
    const isSecret = query.observable.options.fetchPolicy === 'no-cache';
    // A user who has declined that sees "Retry".
    if (isFailed ? isUserAuthCancelled(error) : isSecret) return;
    // Without data, the page itself shows a failure.
    await (data === undefined ? retry() : load());
  }, error);

  // What is shown meanwhile, or in place of what the bank couldn't read, comes from the cache.
  const isUpdating = query.loading && !reload;
  const wasUpdating = useRef(false);
  const tellFailedUpdate = useEffectEvent(() => {
    // Without data, the page itself shows a failure.
    if (data === undefined) return;
    const { error } = query;
    if (error?.networkError || hasGaps(error?.graphQLErrors) || !isThere(found)) tellFailure(error);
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
    error,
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

/** Keeps the last data for the same variables and the same business, unless the user may no longer see it. */
function useLastFound<Data>(found: Data | null | undefined, variables: unknown, error: unknown) {
  const question = JSON.stringify([useRootBusinessPublicUuid(), variables]);
  const last = useRef<{ question: string; data: Data }>(undefined);
  if (isMissingPermissionError(error)) last.current = undefined;
  if (isThere(found)) last.current = { question, data: found };
  return last.current?.question === question ? last.current.data : undefined;
}

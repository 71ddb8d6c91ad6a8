import type { QueryResult } from '@apollo/client';
import { monotonicClock, uuid } from '@ledgora/platform';
import { useEffect, useRef, useState } from 'react';
import type { GetNowScreenQuery, GetNowScreenQueryVariables } from '#api';
import { useCurrentWorkplace } from '#core/business';
import { isSupportedFeedItem, type NowBusiness, toAnalyticsItem } from './feedItems';
import { useNowFeedAnalytics } from './useNowFeedAnalytics';

type NowQuery = QueryResult<GetNowScreenQuery, GetNowScreenQueryVariables>;
type Answer = Pick<NowQuery, 'data' | 'error'>;

interface Listeners {
  onBeforeRefetch?(): void;
  /** Called with the data before and after the refetch. */
  onRefetched?(before: NowBusiness, now: NowBusiness): void;
}

interface Load {
  /** The load's ID in reports. */
  identifier: string;
  startedAt: number;
  hasEnded?: boolean;
}

/**
 * Reports each load of the feed once, whichever screen has started it. Views and presses are
 * reported with the ID of the load that is on screen.
 */
export function useNowFeedLoads(query: NowQuery, listeners: Listeners = {}) {
  const { reportLoaded } = useNowFeedAnalytics();
  const currentWorkplace = useCurrentWorkplace();
  const [askedFor] = useState(() => currentWorkplace().scope?.data?.businessId);
  const [feedRequestIdentifier, setIdentifier] = useState(uuid);
  const displayed = useRef(feedRequestIdentifier);
  const hasReported = useRef(false);

  const latest = useRef({ query, listeners, reportLoaded });
  latest.current = { query, listeners, reportLoaded };

  const [loads] = useState(() => {
    const begin = (identifier: string): Load => ({ identifier, startedAt: monotonicClock.now() });
    let current = begin(feedRequestIdentifier);
    let refetching: ReturnType<NowQuery['refetch']> | undefined;

    // The user may have switched to another business or logged out before the answer arrives.
    const isWanted = () => currentWorkplace().scope?.data?.businessId === askedFor;

    function end(load: Load, { data, error }: Answer) {
      if (load.hasEnded || !isWanted() || !(error || data?.business)) return;
      load.hasEnded = true;
      const items = error ? [] : (data?.business?.nowFeed ?? []).filter(isSupportedFeedItem);
      const wasSent = latest.current.reportLoaded({
        feedRequestIdentifier: load.identifier,
        items: items.map(toAnalyticsItem),
        durationMs: monotonicClock.now() - load.startedAt,
        isRefetch: hasReported.current,
        hadError: !!error,
      });
      hasReported.current ||= wasSent;
      if (error) return;
      displayed.current = load.identifier;
      setIdentifier(load.identifier);
    }

    return {
      /**
       * Follows the loads that the Apollo client starts: the first, and those for other variables.
       */
      follow(isLoading: boolean, answer: Answer) {
        // During a refetch, changes of the data come from another screen.
        if (refetching) return;
        if (!isLoading) end(current, answer);
        else if (current.hasEnded) current = begin(displayed.current);
      },
      /** Callers during a refetch share its request. */
      refetch(): ReturnType<NowQuery['refetch']> {
        if (refetching) return refetching;
        const { query, listeners } = latest.current;
        const before = query.data?.business;
        listeners.onBeforeRefetch?.();
        const load = begin(uuid());
        current = load;
        refetching = query.refetch();
        refetching
          .then(
            (answer) => {
              end(load, answer);
              const now = answer.data?.business;
              if (before && now && isWanted()) latest.current.listeners.onRefetched?.(before, now);
            },
            (error) => end(load, { data: undefined, error }),
          )
          .finally(() => {
            refetching = undefined;
          });
        return refetching;
      },
      getCurrentFeedRequestIdentifier: () => displayed.current,
    };
  });

  const { loading, data, error } = query;
  useEffect(() => loads.follow(loading, { data, error }), [loads, loading, data, error]);
  return { ...loads, feedRequestIdentifier };
}

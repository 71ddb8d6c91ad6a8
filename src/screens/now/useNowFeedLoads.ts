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
  /** Gets what was known until then, too. */
  onRefetched?(before: NowBusiness, now: NowBusiness): void;
}

interface Load {
  /** What reports know it by. */
  identifier: string;
  startedAt: number;
  hasEnded?: boolean;
}

/**
 * Reports each load of the feed once, whoever began it, and names the one that is on screen: what
 * people see and do there is reported under that name.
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

    // An answer may come when the person works on another business, or on none any more.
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
      /** The loads that the client begins by itself: the first, and those for other variables. */
      follow(isLoading: boolean, answer: Answer) {
        // What changes meanwhile came from another screen.
        if (refetching) return;
        if (!isLoading) end(current, answer);
        else if (current.hasEnded) current = begin(displayed.current);
      },
      /** Asks once, however many want to know. */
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

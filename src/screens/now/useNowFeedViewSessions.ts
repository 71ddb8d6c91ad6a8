import { appState } from '@ledgora/platform';
import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef, useState } from 'react';
import type { AnalyticsItem } from './feedItems';
import { useNowFeedAnalytics } from './useNowFeedAnalytics';

type ReportView = ReturnType<typeof useNowFeedAnalytics>['reportItemViewSession'];
type EndReason = Parameters<ReportView>[0]['endReason'];

interface ViewSession extends AnalyticsItem {
  feedRequestIdentifier: string;
  viewStartedAt: number;
  /** Reports with the IDs of the user who was signed in when the item became visible. */
  report: ReportView;
}

/** Measures how long each item of the feed is visible. */
export function useNowFeedViewSessions(
  getCurrentFeedRequestIdentifier: () => string,
  /** How long an item has to be visible to count as seen. */
  minimumViewTimeMs: number,
) {
  const { reportItemViewSession: report } = useNowFeedAnalytics();
  const navigation = useNavigation();
  const latest = useRef({ getCurrentFeedRequestIdentifier, report, navigation });
  latest.current = { getCurrentFeedRequestIdentifier, report, navigation };

  const [tracker] = useState(() => {
    const sessions = new Map<string, ViewSession>();
    /** Items that have just become visible: the user may only be scrolling past them, or leave the screen. */
    const arriving = new Map<
      string,
      { item: AnalyticsItem; timer?: ReturnType<typeof setTimeout> }
    >();
    function startTimers() {
      if (!latest.current.navigation.isFocused() || appState.get() !== 'active') return;
      for (const entry of arriving.values())
        entry.timer ??= setTimeout(begin, minimumViewTimeMs, entry.item);
    }
    function begin(item: AnalyticsItem) {
      arriving.delete(item.itemId);
      sessions.set(item.itemId, {
        ...item,
        feedRequestIdentifier: latest.current.getCurrentFeedRequestIdentifier(),
        viewStartedAt: Date.now() - minimumViewTimeMs,
        report: latest.current.report,
      });
    }
    function end(endReason: EndReason, isOver: (itemId: string) => boolean = () => true) {
      for (const [itemId, entry] of arriving) {
        // During a refetch the items stay visible.
        if (endReason === 'refetched' || !isOver(itemId)) continue;
        clearTimeout(entry.timer);
        entry.timer = undefined;
        // The list doesn't report them again when the user returns to the screen.
        if (endReason === 'scrolled_out') arriving.delete(itemId);
      }
      const viewEndedAt = Date.now();
      for (const [itemId, { report, ...session }] of sessions) {
        if (!isOver(itemId)) continue;
        sessions.delete(itemId);
        report({ ...session, viewEndedAt, endReason });
      }
    }
    return {
      startTimers,
      endAll: (reason: EndReason) => end(reason),
      onViewableItemsChanged({
        viewableItems,
      }: {
        viewableItems: readonly { item: AnalyticsItem; isViewable: boolean }[];
      }) {
        const visible = viewableItems.flatMap(({ item, isViewable }) => (isViewable ? [item] : []));
        for (const item of visible) {
          if (sessions.has(item.itemId) || arriving.has(item.itemId)) continue;
          arriving.set(item.itemId, { item });
        }
        startTimers();
        end('scrolled_out', (id) => !visible.some(({ itemId }) => itemId === id));
      },
    };
  });

  useEffect(() => {
    const stops = [
      navigation.addListener('focus', tracker.startTimers),
      navigation.addListener('blur', () => tracker.endAll('screen_blurred')),
    ];
    return () => stops.forEach((stop) => stop());
  }, [navigation, tracker]);
  useEffect(() => {
    const stop = appState.subscribe((state) => {
      if (state === 'active') tracker.startTimers();
      else tracker.endAll('app_backgrounded');
    });
    return () => {
      stop();
      tracker.endAll('unmounted');
    };
  }, [tracker]);
  return tracker;
}

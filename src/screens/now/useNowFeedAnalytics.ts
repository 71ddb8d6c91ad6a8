import { useCallback, useMemo } from 'react';
import {
  reportNowFeedItemInteraction,
  reportNowFeedItemViewSession,
  reportNowFeedLoaded,
  useSessionIds,
} from '#core/reports';

type Interaction = Parameters<typeof reportNowFeedItemInteraction>[0];

/** Reports how the feed is used, while a user is signed in and has chosen a business. */
export function useNowFeedAnalytics() {
  const { identityUuid, sessionId, businessId } = useSessionIds();
  return useMemo(() => {
    const ids =
      identityUuid && businessId && sessionId ? { identityUuid, businessId, sessionId } : undefined;
    /** Returns whether the report was sent. */
    const withIds =
      <Report extends object>(report: (whole: Report & NonNullable<typeof ids>) => void) =>
      (facts: Omit<Report, keyof NonNullable<typeof ids>>): boolean => {
        if (ids) report({ ...facts, ...ids } as Report & typeof ids);
        return !!ids;
      };
    return {
      reportLoaded: withIds(reportNowFeedLoaded),
      reportItemViewSession: withIds(reportNowFeedItemViewSession),
      reportItemInteraction: withIds(reportNowFeedItemInteraction),
    };
  }, [identityUuid, businessId, sessionId]);
}

/** How the user interacted with an item; for a press also the action that followed. */
export type FeedItemInteraction = Pick<Interaction, 'action' | 'errorMessage'> & {
  type: Interaction['interactionType'];
};
export type ReportInteraction = (interaction: FeedItemInteraction) => void;

export function useNowFeedItemInteraction(
  { id: itemId, analyticsKey }: { id: string; analyticsKey: string },
  position: number,
  getFeedRequestIdentifier: () => string,
): ReportInteraction {
  const { reportItemInteraction } = useNowFeedAnalytics();
  return useCallback(
    ({ type: interactionType, action, errorMessage }) =>
      void reportItemInteraction({
        feedRequestIdentifier: getFeedRequestIdentifier(),
        analyticsKey,
        itemId,
        position,
        interactionType,
        action,
        errorMessage,
      }),
    [reportItemInteraction, getFeedRequestIdentifier, analyticsKey, itemId, position],
  );
}

import { Observability } from '@ledgora/observability';
import { useCallback, useEffect, useMemo, useState } from 'react';
import { useBusiness } from '#core/business';
import {
  addNowFeedDismissalRecord,
  type DismissalRecords,
  loadNowFeedDismissals,
  persistNowFeedDismissal,
  subscribeToNowFeedDismissalClears,
} from './feedDismissals';
import type { FeedItem, FeedItemOf } from './feedItems';

const CHECK_ISSUE_RETENTION_MS = 15 * 24 * 60 * 60 * 1000;

type CheckDepositIssues = FeedItemOf<'CheckDepositIssueFeedItemV1'>;

/** How long a dismissal is stored; null if it ends with the session. */
export const getDismissalRetentionMs = (item: FeedItem, id: string): number | null =>
  item.__typename === 'CheckDepositIssueFeedItemV1' && item.issues.some((issue) => issue.id === id)
    ? CHECK_ISSUE_RETENTION_MS
    : null;

/** The item without its dismissed issues; null when none is left. */
export function getVisibleCheckDepositIssueFeedItem(
  item: CheckDepositIssues,
  dismissedItemIds: ReadonlySet<string>,
): CheckDepositIssues | null {
  const issues = item.issues.filter(({ id }) => !dismissedItemIds.has(id));
  if (issues.length === item.issues.length) return item;
  return issues.length > 0 ? { ...item, issues } : null;
}

/**
 * The items that the user has dismissed in the business's feed. For another business the Now screen
 * mounts its content again, so this hook never sees a switch.
 */
export function useNowFeedDismissals() {
  const { businessId } = useBusiness();
  const [session, setSession] = useState<ReadonlySet<string>>(new Set());
  /** Undefined until they have been loaded. */
  const [persisted, setPersisted] = useState<DismissalRecords>();

  useEffect(() => {
    if (!businessId) return;
    loadNowFeedDismissals(businessId).then(setPersisted, (error) => {
      report('loadNowFeedDismissals', 'Exception loading Now feed dismissals', error);
      setPersisted({});
    });
  }, [businessId]);

  useEffect(
    () =>
      subscribeToNowFeedDismissalClears(() => {
        setSession(new Set());
        setPersisted((records) => records && {});
      }),
    [],
  );

  const isLoaded = !!persisted;
  const dismiss = useCallback(
    (id: string, item?: FeedItem) => {
      const retentionMs = item && getDismissalRetentionMs(item, id);
      if (!retentionMs || !businessId || !isLoaded)
        return setSession((before) => new Set(before).add(id));
      const now = Date.now();
      setPersisted((records = {}) => addNowFeedDismissalRecord(records, id, retentionMs, now));
      persistNowFeedDismissal(businessId, id, retentionMs, now).catch((error) =>
        report('persistNowFeedDismissal', 'Exception persisting Now feed dismissal', error),
      );
    },
    [businessId, isLoaded],
  );

  const dismissedItemIds = useMemo(
    () => new Set([...session, ...Object.keys(persisted ?? {})]),
    [session, persisted],
  );
  return { dismiss, dismissedItemIds, loading: !!businessId && !isLoaded };
}

const report = (step: string, message: string, error: unknown) =>
  Observability.logger.error({ tags: ['useNowFeedDismissals', step], message, error });

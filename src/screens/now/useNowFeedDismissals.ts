import { Observability } from '@ledgora/observability';
import { useCallback, useEffect, useMemo, useRef, useState } from 'react';
import { useBusiness } from '#core/business';
import {
  addNowFeedDismissalRecord,
  type DismissalRecords,
  loadNowFeedDismissals,
  persistNowFeedDismissal,
  subscribeToNowFeedDismissalClears,
} from './feedDismissals';

const CHECK_ISSUE_RETENTION_MS = 15 * 24 * 60 * 60 * 1000;

interface CheckDepositIssues {
  __typename: 'CheckDepositIssueFeedItemV1';
  issues: readonly { id: string }[];
}
type FeedItem = CheckDepositIssues | { __typename?: string };

const isCheckDepositIssues = (item: FeedItem): item is CheckDepositIssues =>
  item.__typename === 'CheckDepositIssueFeedItemV1';

/** How long a dismissal is stored; null if it ends with the session. */
export const getDismissalRetentionMs = (item: FeedItem, id: string): number | null =>
  isCheckDepositIssues(item) && item.issues.some((issue) => issue.id === id)
    ? CHECK_ISSUE_RETENTION_MS
    : null;

/** The item without its dismissed issues; null when none is left. */
export function getVisibleCheckDepositIssueFeedItem<Item extends CheckDepositIssues>(
  item: Item,
  dismissedItemIds: ReadonlySet<string>,
): Item | null {
  const issues = item.issues.filter(({ id }) => !dismissedItemIds.has(id));
  if (issues.length === item.issues.length) return item;
  return issues.length > 0 ? { ...item, issues } : null;
}

interface Persisted {
  businessId?: string;
  records: DismissalRecords;
}

/** The items that the user has dismissed in the current business's feed. */
export function useNowFeedDismissals() {
  const { businessId } = useBusiness();
  const latestBusinessId = useRef(businessId);
  latestBusinessId.current = businessId;
  const loadedBusinessId = useRef<string>(undefined);
  const [session, setSession] = useState<ReadonlySet<string>>(new Set());
  const [persisted, setPersisted] = useState<Persisted>({ records: {} });

  useEffect(() => {
    if (!businessId) return;
    if (loadedBusinessId.current && loadedBusinessId.current !== businessId) setSession(new Set());
    loadedBusinessId.current = businessId;
    const take = (records: DismissalRecords) => {
      if (latestBusinessId.current === businessId) setPersisted({ businessId, records });
    };
    loadNowFeedDismissals(businessId).then(take, (error) => {
      report('loadNowFeedDismissals', 'Exception loading Now feed dismissals', error);
      take({});
    });
  }, [businessId]);

  useEffect(
    () =>
      subscribeToNowFeedDismissalClears(() => {
        setSession(new Set());
        setPersisted((before) => ({ ...before, records: {} }));
      }),
    [],
  );

  const isLoaded = persisted.businessId === businessId;
  const dismiss = useCallback(
    (id: string, item?: FeedItem) => {
      if (latestBusinessId.current !== businessId) return;
      const retentionMs = item && getDismissalRetentionMs(item, id);
      if (!retentionMs || !businessId || !isLoaded)
        return setSession((before) => new Set(before).add(id));
      const now = Date.now();
      setPersisted(({ records }) => ({
        businessId,
        records: addNowFeedDismissalRecord(records, id, retentionMs, now),
      }));
      persistNowFeedDismissal(businessId, id, retentionMs, now).catch((error) =>
        report('persistNowFeedDismissal', 'Exception persisting Now feed dismissal', error),
      );
    },
    [businessId, isLoaded],
  );

  const dismissedItemIds = useMemo(
    () => new Set([...session, ...(isLoaded ? Object.keys(persisted.records) : [])]),
    [session, persisted, isLoaded],
  );
  return { dismiss, dismissedItemIds, loading: !!businessId && !isLoaded };
}

const report = (step: string, message: string, error: unknown) =>
  Observability.logger.error({ tags: ['useNowFeedDismissals', step], message, error });

import { useMemo } from 'react';
import { IS_INTERNAL_BUILD } from '#core/settings';
import type { FeedItem } from '../feedItems';
import {
  checkDepositItem,
  idvChallengeItem,
  insightsItem,
  physicalCardItem,
  remediationItem,
  twoStepAuthItem,
} from './debugItems';
import {
  useCheckDepositDebugState,
  useIdvChallengeDebugState,
  useInsightsFeedItemDebugState,
  usePhysicalCardDebugState,
  useRemediationDebugState,
  useTwoStepAuthDebugState,
} from './debugStates';

/** Samples that developers have switched on, to see them without the servers; customers get none. */
export function useDebugNowFeedItems(): readonly FeedItem[] {
  const { idvChallengeState } = useIdvChallengeDebugState();
  const { physicalCardState } = usePhysicalCardDebugState();
  const { remediationEnabled } = useRemediationDebugState();
  const { insightsEnabled } = useInsightsFeedItemDebugState();
  const { twoStepAuthEnabled } = useTwoStepAuthDebugState();
  const { checkDepositState } = useCheckDepositDebugState();

  return useMemo(() => {
    if (!IS_INTERNAL_BUILD) return [];
    return [
      idvChallengeState && idvChallengeItem(idvChallengeState),
      physicalCardState && physicalCardItem(physicalCardState),
      remediationEnabled && remediationItem,
      insightsEnabled && insightsItem,
      twoStepAuthEnabled && twoStepAuthItem,
      checkDepositItem(checkDepositState),
    ].filter((item) => !!item);
  }, [
    idvChallengeState,
    physicalCardState,
    remediationEnabled,
    insightsEnabled,
    twoStepAuthEnabled,
    checkDepositState,
  ]);
}

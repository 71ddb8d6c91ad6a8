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

/**
 * Sample items that developers have switched on, to see them without the servers. Customers get
 * none.
 */
export function useDebugNowFeedItems(): readonly FeedItem[] {
  const idvChallenge = useDebugIdvChallengeFeedItem();
  const physicalCard = useDebugPhysicalCardFeedItem();
  const remediation = useDebugRemediationFeedItem();
  const insights = useDebugInsightsFeedItem();
  const twoStepAuth = useDebugTwoStepAuthFeedItem();
  const checkDeposits = useDebugCheckDepositFeedItems();
  return useMemo(
    () =>
      IS_INTERNAL_BUILD
        ? [idvChallenge, physicalCard, remediation, insights, twoStepAuth, ...checkDeposits].filter(
            (item) => item !== null,
          )
        : [],
    [idvChallenge, physicalCard, remediation, insights, twoStepAuth, checkDeposits],
  );
}

function useDebugIdvChallengeFeedItem() {
  const { idvChallengeState: state } = useIdvChallengeDebugState();
  return useMemo(() => state && idvChallengeItem(state), [state]);
}

function useDebugPhysicalCardFeedItem() {
  const { physicalCardState: state } = usePhysicalCardDebugState();
  return useMemo(() => state && physicalCardItem(state), [state]);
}

const useDebugRemediationFeedItem = () =>
  useRemediationDebugState().remediationEnabled ? remediationItem : null;

const useDebugInsightsFeedItem = () =>
  useInsightsFeedItemDebugState().insightsEnabled ? insightsItem : null;

const useDebugTwoStepAuthFeedItem = () =>
  useTwoStepAuthDebugState().twoStepAuthEnabled ? twoStepAuthItem : null;

function useDebugCheckDepositFeedItems() {
  const { checkDepositState: state } = useCheckDepositDebugState();
  return useMemo(() => [checkDepositItem(state)].filter((item) => item !== null), [state]);
}

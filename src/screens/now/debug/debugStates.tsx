import {
  createContext,
  type PropsWithChildren,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';
import { type CardDeliveryStatus, CheckDepositStatus } from '#core/schema';
import { getItem, saveItem } from '#core/storage';

/**
 * Creates a switch for sample items in the feed. Within its provider it can be changed, and is
 * stored on the phone; elsewhere it keeps its initial value.
 */
function createDebugState<State>(name: string, initial: State) {
  const key = `debug:now-feed:${name}`;
  const Context = createContext<readonly [State, (state: State) => void]>([initial, () => {}]);

  function DebugProvider({ children }: PropsWithChildren) {
    const [state, setState] = useState(initial);
    useEffect(() => {
      getItem<State>(key).then(
        (stored) => stored !== undefined && stored !== null && setState(stored),
        () => {},
      );
    }, []);
    const value = useMemo(() => {
      function set(next: State) {
        setState(next);
        saveItem(key, next).catch(() => {});
      }
      return [state, set] as const;
    }, [state]);
    return <Context value={value}>{children}</Context>;
  }
  return [DebugProvider, () => useContext(Context)] as const;
}

type IdvChallengeState = 'ACTIVE' | 'PENDING_REMEDIATION' | null;
const [IdvChallengeDebugProvider, useIdvChallenge] = createDebugState<IdvChallengeState>(
  'idv-challenge',
  null,
);
export function useIdvChallengeDebugState() {
  const [idvChallengeState, setIdvChallengeState] = useIdvChallenge();
  return { idvChallengeState, setIdvChallengeState };
}

export const CHECK_DEPOSIT_DEBUG_STATUSES = [
  CheckDepositStatus.RequiresUserAction,
  CheckDepositStatus.Reversed,
  CheckDepositStatus.Failed,
] as const;
export type CheckDepositDebugStatus = (typeof CHECK_DEPOSIT_DEBUG_STATUSES)[number];
type CheckDepositState = Partial<Record<CheckDepositDebugStatus, boolean>>;
const [CheckDepositDebugProvider, useCheckDeposit] = createDebugState<CheckDepositState>(
  'check-deposit',
  {},
);
export function useCheckDepositDebugState() {
  const [checkDepositState, setState] = useCheckDeposit();
  return {
    checkDepositState,
    setCheckDepositStatusEnabled: (status: CheckDepositDebugStatus, enabled: boolean) =>
      setState({ ...checkDepositState, [status]: enabled }),
  };
}

const [InsightsDebugProvider, useInsights] = createDebugState('insights', false);
export function useInsightsFeedItemDebugState() {
  const [insightsEnabled, setInsightsEnabled] = useInsights();
  return { insightsEnabled, setInsightsEnabled };
}

export type PhysicalCardDebugState =
  'none' | 'cancelled_user_reported_fraud' | 'expiring' | 'expired' | CardDeliveryStatus;
const [PhysicalCardDebugProvider, usePhysicalCard] =
  createDebugState<PhysicalCardDebugState | null>('physical-card', null);
export function usePhysicalCardDebugState() {
  const [physicalCardState, setPhysicalCardState] = usePhysicalCard();
  return { physicalCardState, setPhysicalCardState };
}

const [RemediationDebugProvider, useRemediation] = createDebugState('remediation', false);
export function useRemediationDebugState() {
  const [remediationEnabled, setRemediationEnabled] = useRemediation();
  return { remediationEnabled, setRemediationEnabled };
}

const [TwoStepAuthDebugProvider, useTwoStepAuth] = createDebugState('two-step-auth', false);
export function useTwoStepAuthDebugState() {
  const [twoStepAuthEnabled, setTwoStepAuthEnabled] = useTwoStepAuth();
  return { twoStepAuthEnabled, setTwoStepAuthEnabled };
}

export {
  CheckDepositDebugProvider,
  IdvChallengeDebugProvider,
  InsightsDebugProvider,
  PhysicalCardDebugProvider,
  RemediationDebugProvider,
  TwoStepAuthDebugProvider,
};

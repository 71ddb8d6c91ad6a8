import { useCallback } from 'react';
import {
  reportMFAPushCodeFallBackInitiated,
  reportMFAPushCodeFormOpened,
  reportMFAPushCodeReceived,
} from './businessEvents';
import { useSessionIds } from './useSessionIds';

const reporters = {
  MFAPushCodeFormOpened: reportMFAPushCodeFormOpened,
  MFAPushCodeFallBackInitiated: reportMFAPushCodeFallBackInitiated,
  MFAPushCodeReceived: reportMFAPushCodeReceived,
};

/** Reports the steps of a sign-in by push message. */
export function useMFAVelotrax() {
  const { identityUuid, shopId, businessId } = useSessionIds();
  const submitVelotraxEvent = useCallback(
    (name: keyof typeof reporters) => reporters[name]?.({ identityUuid, shopId, businessId }),
    [identityUuid, shopId, businessId],
  );
  return { submitVelotraxEvent };
}

import { useEffect, useRef, useState } from 'react';
import { type LeaveRequest, requestToLeave, useOwnScreen } from '#core/navigation';

/** For a sheet that lists businesses or profiles: the last press counts, and closing the sheet cancels it. */
export function useLeaveFor() {
  const { close } = useOwnScreen();
  const request = useRef<LeaveRequest>(undefined);
  const isOnTheWay = useRef(false);
  const [waitingFor, setWaitingFor] = useState<string>();
  useEffect(() => () => request.current?.cancel(), []);

  /** Calls `go` once the user may leave the open screens. */
  async function leaveFor(id: string, go: () => Promise<unknown>) {
    if (isOnTheWay.current) return;
    setWaitingFor(id);
    const own = requestToLeave();
    request.current = own;
    const mayLeave = await own.answer;
    // Replaced by another choice on this sheet, or by a link.
    if (mayLeave === undefined) return request.current === own && setWaitingFor(undefined);
    if (!mayLeave) return close();
    isOnTheWay.current = true;
    try {
      await go();
    } catch {
      // The sheet stays open and shows the present selection.
      setWaitingFor(undefined);
    } finally {
      isOnTheWay.current = false;
    }
  }

  return { waitingFor, leaveFor };
}

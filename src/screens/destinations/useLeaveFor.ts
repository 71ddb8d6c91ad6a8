import { useEffect, useRef, useState } from 'react';
import { type LeaveWish, useOwnScreen, wishToLeave } from '#core/navigation';

/** For a sheet with places to work at: the last press counts, and closing the sheet takes it back. */
export function useLeaveFor() {
  const { close } = useOwnScreen();
  const wish = useRef<LeaveWish>(undefined);
  const isOnTheWay = useRef(false);
  const [waitingFor, setWaitingFor] = useState<string>();
  useEffect(() => () => wish.current?.takeBack(), []);

  /** Calls `go` once nothing keeps the person here any more. */
  async function leaveFor(id: string, go: () => Promise<unknown>) {
    if (isOnTheWay.current) return;
    setWaitingFor(id);
    const own = wishToLeave();
    wish.current = own;
    const mayLeave = await own.answer;
    // Something else is wanted since: another choice on this sheet, or a link.
    if (mayLeave === undefined) return wish.current === own && setWaitingFor(undefined);
    if (!mayLeave) return close();
    isOnTheWay.current = true;
    try {
      await go();
    } catch {
      // The sheet stays, with what still holds.
      setWaitingFor(undefined);
    } finally {
      isOnTheWay.current = false;
    }
  }

  return { waitingFor, leaveFor };
}

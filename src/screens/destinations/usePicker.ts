import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useCurrentWorkplace } from '#core/business';
import {
  capturePendingDeepLink,
  type DeepLink,
  resetNavigation,
  useOwnScreen,
} from '#core/navigation';

interface PickerOptions<Choice> {
  /** None until they have been loaded. */
  choices?: readonly Choice[];
  isListLoading: boolean;
  /** Whether the last choice is still being looked up. */
  isCandidateLoading: boolean;
  /** What can be chosen without asking. */
  candidate?: Choice;
  notifications: {
    incomingNotification?: object;
    clearIncomingNotification(): void;
    handleNotificationNavigation(
      choices: readonly Choice[],
      onMatch: (choice: Choice, target: DeepLink) => void,
    ): void;
  };
  switchTo(choice: Choice, isAutomatic: boolean): Promise<unknown>;
  /** Leaves the list in sight while a tapped choice is switched to. */
  showsListWhileSwitching?: boolean;
}

/**
 * The way through a picker: the mark moves while there is something to wait for, then the list
 * shows, unless the choice is clear. After a choice the mark fades away, and the app opens.
 */
export function usePicker<Choice>({
  choices,
  isListLoading,
  isCandidateLoading,
  candidate,
  notifications,
  switchTo,
  showsListWhileSwitching = false,
}: PickerOptions<Choice>) {
  const [status, setStatus] = useState<'idle' | 'selecting' | 'selected' | 'failed'>('idle');
  const [isMarkGone, setMarkGone] = useState(false);
  /** A notification fitted nothing here: now only the user chooses. */
  const [isUnmatched, setUnmatched] = useState(false);
  const target = useRef<DeepLink>(undefined);
  const currentWorkplace = useCurrentWorkplace();
  const { isOnTop } = useOwnScreen();
  const { incomingNotification, clearIncomingNotification } = notifications;

  async function select(choice: Choice, { to, isAutomatic = false }: Selection = {}) {
    if (status === 'selecting' || status === 'selected') return;
    setStatus('selecting');
    try {
      await switchTo(choice, isAutomatic);
      target.current = to;
      setStatus('selected');
      setMarkGone(false);
    } catch {
      setStatus('failed');
      setMarkGone(true);
    }
  }

  const isFocused = useIsFocused();
  // Nothing is selected automatically while another page covers the picker.
  const mayChoose = isFocused && status === 'idle' && !isCandidateLoading && !isUnmatched;
  const isAutomaticDue = mayChoose && !incomingNotification && !!candidate;
  const selectCandidate = useEffectEvent(() => {
    if (candidate) void select(candidate, { isAutomatic: true });
  });
  useEffect(() => {
    if (isAutomaticDue) selectCandidate();
  }, [isAutomaticDue]);

  const followsNotification = mayChoose && !!incomingNotification && !!choices?.length;
  const follow = useEffectEvent(() => {
    let isMatched = false;
    notifications.handleNotificationNavigation(choices ?? [], (choice, to) => {
      isMatched = true;
      void select(choice, { to });
    });
    if (!isMatched) setUnmatched(true);
  });
  useEffect(() => {
    if (followsNotification) follow();
  }, [followsNotification]);

  const isOver = status === 'selected' || status === 'failed';
  // One that comes later is for the picker that opens for it.
  const clearNotification = useEffectEvent(() => {
    if (incomingNotification) clearIncomingNotification();
  });
  useEffect(() => {
    if (isOver) clearNotification();
  }, [isOver]);

  const isLoading =
    (status === 'selecting' && !(showsListWhileSwitching && isMarkGone)) ||
    (status === 'idle' && (isListLoading || isCandidateLoading || isAutomaticDue));
  return {
    isLoading,
    // Once chosen, the faded mark keeps the list away until the app has taken the picker's place.
    isMarkShown: isLoading || !isMarkGone || status === 'selected',
    isLeaving: status === 'selected',
    select: (choice: Choice) => void select(choice),
    onMarkGone() {
      setMarkGone(true);
      // A notification for another store may have opened a new picker meanwhile.
      if (status !== 'selected' || !isOnTop()) return;
      if (target.current) capturePendingDeepLink(target.current, currentWorkplace());
      resetNavigation('Main');
    },
  };
}

interface Selection {
  to?: DeepLink;
  isAutomatic?: boolean;
}

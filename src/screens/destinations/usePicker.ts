import { useDebouncedPresses } from '@ledgora/platform';
import { useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useCurrentWorkplace } from '#core/business';
import { capturePendingDeepLink, type DeepLink, resetNavigation } from '#core/navigation';

interface PickerOptions<Choice> {
  /** Undefined until they have loaded. */
  choices?: readonly Choice[];
  isListLoading: boolean;
  /** Whether the last choice is still being looked up. */
  isCandidateLoading: boolean;
  /** The choice that is selected automatically. */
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
  /** Keeps the list visible while the app switches to a pressed choice. */
  showsListWhileSwitching?: boolean;
}

/**
 * The states of a picker: the logo moves while something loads; then the list is shown, unless a
 * choice is selected automatically. After a choice the logo fades out, and the app opens.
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
  /** The notification belongs to none of the choices, so the user has to choose. */
  const [isUnmatched, setUnmatched] = useState(false);
  const target = useRef<DeepLink>(undefined);
  const currentWorkplace = useCurrentWorkplace();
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

  // Waits while another page covers the picker.
  const isReadyToOpen = isFocused && status === 'selected' && isMarkGone;
  const openApp = useEffectEvent(() => {
    if (target.current) capturePendingDeepLink(target.current, currentWorkplace());
    resetNavigation('Main');
  });
  useEffect(() => {
    if (isReadyToOpen) openApp();
  }, [isReadyToOpen]);

  const isOver = status === 'selected' || status === 'failed';
  // Clears only the present notification: a later one belongs to the picker that it opens.
  const clearNotification = useEffectEvent(() => {
    if (incomingNotification) clearIncomingNotification();
  });
  useEffect(() => {
    if (isOver) clearNotification();
  }, [isOver]);

  const isLoading =
    (status === 'selecting' && !(showsListWhileSwitching && isMarkGone)) ||
    (status === 'idle' && (isListLoading || isCandidateLoading || isAutomaticDue));
  // After a choice the invisible logo covers the list until the app has replaced the picker.
  const isMarkShown = isLoading || !isMarkGone || status === 'selected';
  // A user who taps the logo must not choose the business that takes its place.
  useDebouncedPresses(isMarkShown);
  return {
    isLoading,
    isMarkShown,
    isLeaving: status === 'selected',
    select: (choice: Choice) => void select(choice),
    onMarkGone: () => setMarkGone(true),
  };
}

interface Selection {
  to?: DeepLink;
  isAutomatic?: boolean;
}

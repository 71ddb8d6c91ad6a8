import { startTransition, useDeferredValue, useEffect, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import type { MoveMoneyAction, MoveMoneySuccessState } from '#components/transfers';
import { type RouteParams, useOwnScreen } from '#core/navigation';
import type { SheetPane } from './MoveMoneySheet';
import {
  animate,
  FULL_SCREEN_MODAL_DISMISS_ANIMATION,
  FULL_SCREEN_MODAL_PRESENT_ANIMATION,
  SHEET_DISMISS_ANIMATION,
} from './motion';

/** What stands on screen, and every way from there to the next thing. */
export function useOverlay({ initialAction: asked }: RouteParams['MoveMoneySheet'] = {}) {
  // No form for checks exists yet.
  const initialAction = asked === 'checkDeposit' ? undefined : asked;
  const { close, replaceBy } = useOwnScreen();
  const [pane, setPane] = useState<SheetPane | undefined>(initialAction ? undefined : 'actions');
  const [selectedAction, setSelectedAction] = useState(initialAction);
  const [successState, setSuccessState] = useState<MoveMoneySuccessState>();
  const [isFormLeaving, setFormLeaving] = useState(false);

  const sheetTranslationY = useSharedValue(0);
  const sheetPresentationProgress = useSharedValue(0);
  const fullscreenModalProgress = useSharedValue(0);

  // The overlay stands at once, and what lies on it is drawn in pieces: no frame waits for all of it.
  const isStanding = useDeferredValue(true, false);
  useEffect(() => {
    if (!isStanding || !selectedAction) return;
    animate(fullscreenModalProgress, 1, FULL_SCREEN_MODAL_PRESENT_ANIMATION, () => {
      setSuccessState(undefined);
      setPane(undefined);
    });
  }, [isStanding, selectedAction, fullscreenModalProgress]);

  return {
    pane: isStanding ? pane : undefined,
    selectedAction: isStanding ? selectedAction : undefined,
    successState,
    isFormLeaving,
    motion: { sheetTranslationY, sheetPresentationProgress, fullscreenModalProgress },
    setPane,

    startForm(action: MoveMoneyAction) {
      sheetTranslationY.value = 0;
      fullscreenModalProgress.value = 0;
      startTransition(() => setSelectedAction(action));
    },

    dismissSheet(translationY = 0) {
      sheetTranslationY.value = translationY;
      animate(sheetPresentationProgress, 0, SHEET_DISMISS_ANIMATION, close);
    },

    shareAccounts() {
      sheetTranslationY.value = 0;
      animate(sheetPresentationProgress, 0, SHEET_DISMISS_ANIMATION, () =>
        replaceBy('AccountDetails'),
      );
    },

    closeForm() {
      setFormLeaving(true);
      animate(fullscreenModalProgress, 0, FULL_SCREEN_MODAL_DISMISS_ANIMATION, close);
    },

    showSuccess(state: MoveMoneySuccessState) {
      setSuccessState(state);
      setPane('success');
      setFormLeaving(true);
      animate(fullscreenModalProgress, 0, FULL_SCREEN_MODAL_DISMISS_ANIMATION, () => {
        setSelectedAction(undefined);
        setFormLeaving(false);
      });
    },

    makeAnotherTransfer() {
      if (!successState) return;
      animate(sheetTranslationY, 0, SHEET_DISMISS_ANIMATION);
      startTransition(() => setSelectedAction(successState.action));
    },
  };
}

import { acceptsPress, uuid } from '@ledgora/platform';
import { startTransition, useDeferredValue, useEffect, useState } from 'react';
import { useSharedValue } from 'react-native-reanimated';
import type { MoveMoneyAction, MoveMoneySuccessState } from '#components/transfers';
import {
  cancelPendingNavigation,
  type RouteParams,
  useOwnScreen,
  useResultNavigation,
} from '#core/navigation';
import type { CapturedImage } from '#screens/check-deposit';
import type { SheetPane } from './MoveMoneySheet';
import {
  animate,
  FULL_SCREEN_MODAL_DISMISS_ANIMATION,
  FULL_SCREEN_MODAL_PRESENT_ANIMATION,
  SHEET_DISMISS_ANIMATION,
  SHEET_SNAP_BACK_ANIMATION,
} from './motion';

type Action = MoveMoneyAction | 'checkDeposit';

interface Capture {
  /** Differs for each capture. */
  key: string;
  images: readonly CapturedImage[];
}

function getInitialSheetPane(action: Action | undefined): SheetPane | undefined {
  if (!action) return 'actions';
  return action === 'checkDeposit' ? 'scanCheck' : undefined;
}

/**
 * The state of the overlay: which pane or form is open, and how the user gets from one to the next.
 */
export function useOverlay({
  initialAction,
  checkDepositId: resubmitted,
}: RouteParams['MoveMoneySheet'] = {}) {
  const { startLeaving, close, replaceBy } = useOwnScreen();
  const { navigateWithResult } = useResultNavigation();
  const isForCheck = initialAction === 'checkDeposit';
  const [pane, setPane] = useState(getInitialSheetPane(initialAction));
  const [selectedAction, setSelectedAction] = useState<Action | undefined>(
    isForCheck ? undefined : initialAction,
  );
  const [checkDepositId, setCheckDepositId] = useState(isForCheck ? resubmitted : undefined);
  const [capture, setCapture] = useState<Capture>();
  const [successState, setSuccessState] = useState<MoveMoneySuccessState>();
  const [isFormLeaving, setFormLeaving] = useState(false);

  const sheetTranslationY = useSharedValue(0);
  const sheetPresentationProgress = useSharedValue(0);
  const fullscreenModalProgress = useSharedValue(0);

  // The empty overlay renders first and its content afterwards, so that no single frame takes long.
  const isStanding = useDeferredValue(true, false);
  useEffect(() => {
    if (!isStanding || !selectedAction) return;
    animate(fullscreenModalProgress, 1, FULL_SCREEN_MODAL_PRESENT_ANIMATION, () => {
      setSuccessState(undefined);
      setPane(undefined);
    });
  }, [isStanding, selectedAction, fullscreenModalProgress]);

  function startForm(action: Action) {
    sheetTranslationY.value = 0;
    fullscreenModalProgress.value = 0;
    startTransition(() => setSelectedAction(action));
  }

  /** Returns the photos, or null if the user took none; nothing changes then. */
  async function captureCheck() {
    const result = await navigateWithResult('CheckDepositCapture');
    if (result?.action !== 'captured') return null;
    setCapture({ key: uuid(), images: result.images });
    return result.images;
  }

  return {
    pane: isStanding ? pane : undefined,
    selectedAction: isStanding ? selectedAction : undefined,
    checkDepositId,
    capture,
    successState,
    isFormLeaving,
    motion: { sheetTranslationY, sheetPresentationProgress, fullscreenModalProgress },
    setPane,

    startForm,
    captureCheck,

    async scanCheck() {
      if (await captureCheck()) startForm('checkDeposit');
    },

    /** The next deposit is a new one, whatever this one was. */
    depositAnother() {
      cancelPendingNavigation();
      setCheckDepositId(undefined);
      setCapture(undefined);
      setSuccessState(undefined);
      setSelectedAction(undefined);
      setPane('scanCheck');
    },

    dismissSheet(translationY = 0) {
      // The pane has only just appeared and hasn't been read. That matters most for the confirmation.
      if (!acceptsPress(undefined, pane === 'success'))
        return animate(sheetTranslationY, 0, SHEET_SNAP_BACK_ANIMATION);
      startLeaving();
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
      startLeaving();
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
      cancelPendingNavigation();
      animate(sheetTranslationY, 0, SHEET_DISMISS_ANIMATION);
      startTransition(() => setSelectedAction(successState.action));
    },
  };
}

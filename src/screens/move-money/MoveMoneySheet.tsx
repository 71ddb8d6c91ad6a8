import { ReanimatedBox } from '@ledgora/design-kit';
import { type ReactNode, useEffect, useMemo } from 'react';
import { Gesture, GestureDetector } from 'react-native-gesture-handler';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';
import { BottomSheetScreen } from '#components/bottom-sheet-screen';
import type { MoveMoneyAction, MoveMoneySuccessState } from '#components/transfers';
import { MoveMoneyScanCheck } from '#screens/check-deposit';
import { MoveMoneyActions } from './MoveMoneyActions';
import { type AddAction, MoveMoneyAddActions } from './MoveMoneyAddActions';
import { MoveMoneySheetPaneTransition } from './MoveMoneySheetPaneTransition';
import { MoveMoneySuccess } from './MoveMoneySuccess';
import {
  animate,
  type OverlayMotion,
  SHEET_DISMISS_DISTANCE,
  SHEET_MIN_PRESENT_TRANSLATION_Y,
  SHEET_PANE_TRANSITION_ANIMATION,
  SHEET_PRESENT_ANIMATION,
  SHEET_SNAP_BACK_ANIMATION,
  SHEET_TO_FULL_SCREEN_MODAL_TRANSLATION_Y,
} from './motion';
import { useMoveMoneyAddActions } from './useMoveMoneyAddActions';

export type SheetPane = 'actions' | 'addActions' | 'scanCheck' | 'success';

/** A pull as far or as fast as this closes the sheet: points, and points per second. */
const DISMISS_TRANSLATION = 96;
const DISMISS_VELOCITY = 1200;

const glow = { actions: 1, addActions: 1, scanCheck: 0, success: 0 };

interface MoveMoneySheetProps extends OverlayMotion {
  pane: SheetPane;
  successState?: MoveMoneySuccessState;
  isSheetDismissGestureEnabled: boolean;
  onPaneChange: (pane: SheetPane) => void;
  onStartMoveMoneyForm: (action: MoveMoneyAction) => void;
  onShareAccountsPress: () => void;
  onScanCheckPress: () => Promise<void>;
  onSheetDismiss: (translationY: number) => void;
  onMakeAnotherTransfer: () => void;
}

/** The card at the bottom of the screen, on which every transfer begins and ends. */
export function MoveMoneySheet(props: MoveMoneySheetProps) {
  const { pane, successState, isSheetDismissGestureEnabled, onSheetDismiss } = props;
  const { sheetTranslationY, sheetPresentationProgress, fullscreenModalProgress } = props;
  const sheetHeight = useSharedValue(0);
  const glowOpacity = useSharedValue(glow[pane]);

  useEffect(() => {
    sheetTranslationY.value = 0;
    // After a form it is still in its place.
    if (sheetPresentationProgress.value === 1) return;
    sheetPresentationProgress.value = 0;
    animate(sheetPresentationProgress, 1, SHEET_PRESENT_ANIMATION);
  }, [sheetTranslationY, sheetPresentationProgress]);
  useEffect(
    () => animate(glowOpacity, glow[pane], SHEET_PANE_TRANSITION_ANIMATION),
    [glowOpacity, pane],
  );

  const drag = useMemo(
    () =>
      Gesture.Pan()
        .enabled(isSheetDismissGestureEnabled)
        // On a phone a slip of 8 points in any direction would count, and the button under the finger do nothing.
        .activeOffsetY(15)
        .onUpdate(({ translationY }) => {
          sheetTranslationY.value = Math.max(translationY, 0);
        })
        .onEnd(({ translationY, velocityY }) => {
          if (translationY >= DISMISS_TRANSLATION || velocityY >= DISMISS_VELOCITY)
            scheduleOnRN(onSheetDismiss, translationY);
          else sheetTranslationY.value = withTiming(0, SHEET_SNAP_BACK_ANIMATION);
        }),
    [isSheetDismissGestureEnabled, sheetTranslationY, onSheetDismiss],
  );

  const sheetStyle = useAnimatedStyle(() => {
    const dragProgress = Math.min(sheetTranslationY.value / SHEET_DISMISS_DISTANCE, 1);
    const hiddenOffset = Math.max(sheetHeight.value, SHEET_MIN_PRESENT_TRANSLATION_Y);
    const translateY =
      (1 - sheetPresentationProgress.value) * hiddenOffset +
      sheetTranslationY.value +
      fullscreenModalProgress.value * SHEET_TO_FULL_SCREEN_MODAL_TRANSLATION_Y;
    return {
      opacity:
        sheetPresentationProgress.value *
        (1 - 0.12 * dragProgress) *
        (1 - fullscreenModalProgress.value),
      transform: [{ translateY }],
    };
  });
  const glowStyle = useAnimatedStyle(() => ({ opacity: glowOpacity.value }));

  if (pane === 'success' && !successState) return null;
  return (
    <GestureDetector gesture={drag}>
      <ReanimatedBox
        width="100%"
        onLayout={({ nativeEvent }) => {
          sheetHeight.value = nativeEvent.layout.height;
        }}
        style={[{ pointerEvents: isSheetDismissGestureEnabled ? 'auto' : 'none' }, sheetStyle]}
      >
        <BottomSheetScreen variant="priorityGlow" glowStyle={glowStyle}>
          <MoveMoneySheetPaneTransition pane={pane} isSheetLeaving={!isSheetDismissGestureEnabled}>
            <Pane {...props} />
          </MoveMoneySheetPaneTransition>
        </BottomSheetScreen>
      </ReanimatedBox>
    </GestureDetector>
  );
}

function Pane({
  pane,
  successState,
  onPaneChange,
  onStartMoveMoneyForm,
  onShareAccountsPress,
  onScanCheckPress,
  onMakeAnotherTransfer,
}: MoveMoneySheetProps): ReactNode {
  const { enabledAddActions, addEntry, idvRestrictionState } = useMoveMoneyAddActions();

  const startAdding: Record<AddAction, () => void> = {
    // No way to pay in cash exists yet.
    cash() {},
    check: () => onPaneChange('scanCheck'),
    transfer: () => onStartMoveMoneyForm('add'),
    shareAccounts: onShareAccountsPress,
  };
  const addEntries = {
    none: [],
    form: [{ id: 'add', onPress: startAdding.transfer }],
    sheet: [{ id: 'add', onPress: () => onPaneChange('addActions') }],
    shareAccounts: [{ id: 'shareAccounts', onPress: onShareAccountsPress }],
  } as const;

  switch (pane) {
    case 'actions':
      return (
        <MoveMoneyActions
          idvRestrictionState={idvRestrictionState}
          actions={[
            { id: 'send', onPress: () => onStartMoveMoneyForm('send') },
            { id: 'transfer', onPress: () => onStartMoveMoneyForm('transfer') },
            ...addEntries[addEntry],
          ]}
        />
      );
    case 'addActions':
      return (
        <MoveMoneyAddActions
          actions={enabledAddActions}
          onBackPress={() => onPaneChange('actions')}
          onActionPress={(action) => startAdding[action]()}
        />
      );
    case 'scanCheck':
      return <MoveMoneyScanCheck onScanCheckPress={onScanCheckPress} />;
    case 'success':
      return (
        successState && (
          <MoveMoneySuccess
            successState={successState}
            onMakeAnotherTransfer={onMakeAnotherTransfer}
          />
        )
      );
  }
}

import { useI18n } from '@ledgora/i18n';
import { StyleSheet, View } from 'react-native';
import { useAnimatedStyle } from 'react-native-reanimated';
import { useScreenTitle } from '#components/screen';
import { type ScreenProps, useBackButton } from '#core/navigation';
import { CheckDepositForm } from '#screens/check-deposit';
import { MoveMoneyBackdrop } from './MoveMoneyBackdrop';
import { MoveMoneyForm } from './MoveMoneyForm';
import { MoveMoneySheet } from './MoveMoneySheet';
import {
  FULL_SCREEN_MODAL_ENTER_TRANSLATION_Y,
  SHEET_BACKDROP_MAX_OPACITY,
  SHEET_DISMISS_DISTANCE,
} from './motion';
import { moveMoneyStrings } from './strings';
import { useOverlay } from './useOverlay';
import { usePreloadAccountSelect } from './usePreloadAccountSelect';

/** Covers the current page: a sheet to choose an action on, and the form above it. */
export function MoveMoneySheetScreen({ route }: ScreenProps<'MoveMoneySheet'>) {
  const [i18n] = useI18n(moveMoneyStrings);
  useScreenTitle(i18n.translate('MoveMoneyActions.title'));
  const overlay = useOverlay(route.params);
  const { pane, selectedAction, successState, isFormLeaving, motion } = overlay;
  const { capture, checkDepositId } = overlay;
  const { sheetTranslationY, sheetPresentationProgress, fullscreenModalProgress } = motion;
  const formAction = selectedAction === 'checkDeposit' ? undefined : selectedAction;
  usePreloadAccountSelect(formAction);

  useBackButton(() => overlay.dismissSheet(), !selectedAction);

  const backdropStyle = useAnimatedStyle(() => {
    const dragProgress = Math.min(sheetTranslationY.value / SHEET_DISMISS_DISTANCE, 1);
    const presented = sheetPresentationProgress.value;
    // The backdrop darkens mostly in the last part of the sheet's way up.
    const share =
      presented < 0.6 ? (presented / 0.6) * 0.45 : 0.45 + ((presented - 0.6) / 0.4) * 0.55;
    return {
      opacity:
        SHEET_BACKDROP_MAX_OPACITY *
        share *
        (1 - dragProgress) *
        (1 - fullscreenModalProgress.value),
    };
  });
  const formStyle = useAnimatedStyle(() => ({
    opacity: fullscreenModalProgress.value,
    transform: [
      {
        translateY: (1 - fullscreenModalProgress.value) * FULL_SCREEN_MODAL_ENTER_TRANSLATION_Y,
      },
    ],
  }));

  return (
    <View style={styles.overlay}>
      {pane && (
        <>
          <MoveMoneyBackdrop
            disabled={!!selectedAction}
            onPress={() => overlay.dismissSheet()}
            style={backdropStyle}
          />
          <MoveMoneySheet
            {...motion}
            pane={pane}
            successState={successState}
            isSheetDismissGestureEnabled={!selectedAction}
            onPaneChange={overlay.setPane}
            onStartMoveMoneyForm={overlay.startForm}
            onShareAccountsPress={overlay.shareAccounts}
            onScanCheckPress={overlay.scanCheck}
            onSheetDismiss={overlay.dismissSheet}
            onMakeAnotherTransfer={overlay.makeAnotherTransfer}
          />
        </>
      )}
      {selectedAction === 'checkDeposit' && capture && (
        <CheckDepositForm
          capturedImages={capture.images}
          captureSessionKey={capture.key}
          checkDepositId={checkDepositId}
          onClose={overlay.closeForm}
          onDepositAnother={overlay.depositAnother}
          onRetakeImages={overlay.captureCheck}
          onSubmitSuccess={overlay.showSuccess}
          isLeaving={isFormLeaving}
          style={formStyle}
        />
      )}
      {formAction && (
        <MoveMoneyForm
          action={formAction}
          onClose={overlay.closeForm}
          onSubmitSuccess={overlay.showSuccess}
          isLeaving={isFormLeaving}
          style={formStyle}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  overlay: { flex: 1, justifyContent: 'flex-end' },
});

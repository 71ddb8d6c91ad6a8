import {
  Easing,
  type SharedValue,
  type WithTimingConfig,
  withTiming,
} from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

export const SHEET_BACKDROP_MAX_OPACITY = 0.17;
export const SHEET_TO_FULL_SCREEN_MODAL_TRANSLATION_Y = 24;
export const SHEET_MIN_PRESENT_TRANSLATION_Y = 320;
export const SHEET_DISMISS_DISTANCE = 240;
export const FULL_SCREEN_MODAL_ENTER_TRANSLATION_Y = 16;

export const SHEET_PRESENT_ANIMATION = { duration: 360, easing: Easing.bezier(0.16, 1, 0.3, 1) };
export const SHEET_DISMISS_ANIMATION = { duration: 240, easing: Easing.bezier(0.4, 0, 1, 1) };
export const SHEET_SNAP_BACK_ANIMATION = { duration: 240, easing: Easing.out(Easing.quad) };
export const SHEET_PANE_TRANSITION_ANIMATION = {
  duration: 300,
  easing: Easing.inOut(Easing.quad),
};
export const SHEET_PANE_HEIGHT_ANIMATION = { duration: 240, dampingRatio: 1 };
export const FULL_SCREEN_MODAL_PRESENT_ANIMATION = {
  duration: 220,
  easing: Easing.out(Easing.cubic),
};
export const FULL_SCREEN_MODAL_DISMISS_ANIMATION = FULL_SCREEN_MODAL_PRESENT_ANIMATION;

/** The animated values that all layers of the overlay share. */
export interface OverlayMotion {
  /** How far the user has dragged the sheet down. */
  sheetTranslationY: SharedValue<number>;
  /** From 0, hidden below the screen, to 1. */
  sheetPresentationProgress: SharedValue<number>;
  /** From 0 to 1, where a form covers everything. */
  fullscreenModalProgress: SharedValue<number>;
}

/** Animates a value and calls back at its end, unless another animation has replaced this one. */
export function animate(
  value: SharedValue<number>,
  target: number,
  animation: WithTimingConfig,
  goOn?: () => void,
) {
  value.value = withTiming(target, animation, (finished) => {
    if (finished && goOn) scheduleOnRN(goOn);
  });
}

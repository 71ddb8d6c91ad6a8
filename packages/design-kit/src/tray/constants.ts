const open = { damping: 60, stiffness: 400, mass: 1 };
const close = { damping: 120, stiffness: 1800, mass: 1 };

export const MAX_CONTENT_HEIGHT = 500;
export const CONTENT_VERTICAL_SPACING = 12;
export const INITIAL_CONTAINER_HEIGHT = -999;
export const INITIAL_SHEET_POSITION = 1000;
/** A tray that is thrown faster than this, in points a second, closes wherever it is. */
export const VELOCITY_THRESHOLD = 800;
export const PULL_THRESHOLD = 5;
export const FULLY_EXPANDED_THRESHOLD = 10;
export const TAP_MOVEMENT_THRESHOLD = 6;
export const DISMISS_OVERLAY_DELAY = 50;
export const ANDROID_DISMISS_OVERLAY_DELAY = 100;
export const DRAG_INDICATOR = { height: 3, width: 32 };
export const OVERLAY_TRAY_BACKDROP_COLOR = 'rgba(0, 0, 0, 0.2)';
export const FULL_SCREEN_THRESHOLD = 0.9;

export const DEFAULT_ANIMATION_CONFIG = { springConfigOpen: open, springConfigClose: close };
export const GESTURE_CONFIG = {
  springConfigOpen: open,
  springConfigClose: close,
  springConfigDrag: close,
};
export const ANIMATION_CONFIG = {
  WIDTH_SPRING: { damping: 40, stiffness: 650, mass: 1 },
  FULL_SCREEN_THRESHOLD,
};

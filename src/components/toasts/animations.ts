import { valtrioTheme } from '@ledgora/design-tokens';

const { durations, easings } = valtrioTheme;

/** The animations of the app's own components. */
export const animations = {
  toast: {
    config: { duration: durations.lg, easing: easings.standard },
    enterTranslateY: 100,
    enterScale: 0.8,
    exitScale: 0.9,
  },
  shake: {
    kickOffset: 10,
    kickDuration: durations.xsm,
    spring: { damping: 4, stiffness: 500, mass: 0.4 },
  },
};

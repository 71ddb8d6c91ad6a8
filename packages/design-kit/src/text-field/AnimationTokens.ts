import { Easing } from 'react-native-reanimated';

export const AnimationTokens = {
  motion: {
    linear: Easing.bezier(0, 0, 1, 1),
    'ease-in-out': Easing.bezier(0.42, 0, 0.58, 1),
    'ease-out': Easing.bezier(0.19, 0.91, 0.38, 1),
    'ease-in': Easing.bezier(0.42, 0, 1, 1),
    ease: Easing.bezier(0.25, 0.1, 0.25, 1),
  },
};

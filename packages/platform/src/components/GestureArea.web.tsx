import type { PropsWithChildren } from 'react';
import { View } from 'react-native';

/** Browsers recognize gestures anywhere; the library loads with the first screen that has some. */
export const GestureArea = ({ children }: PropsWithChildren) => (
  <View style={{ flex: 1 }}>{children}</View>
);

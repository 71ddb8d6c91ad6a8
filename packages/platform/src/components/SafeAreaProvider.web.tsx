import { type ReactNode, useMemo } from 'react';
import {
  SafeAreaProvider as BrowserProvider,
  SafeAreaFrameContext,
  SafeAreaInsetsContext,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';
import { useDeviceValue } from '../deviceValue';
import { insets } from '../window/simulatedWindow';
import { windowSize } from '../window/window';

const noInsets = { top: 0, right: 0, bottom: 0, left: 0 };

export const SafeAreaProvider = ({ children }: { children: ReactNode }) => (
  <BrowserProvider
    initialMetrics={{ insets: noInsets, frame: { x: 0, y: 0, ...windowSize.get() } }}
  >
    <SimulatedDisplay>{children}</SimulatedDisplay>
  </BrowserProvider>
);

function SimulatedDisplay({ children }: { children: ReactNode }) {
  const browserInsets = useSafeAreaInsets();
  const simulatedInsets = useDeviceValue(insets);
  const { width, height } = useDeviceValue(windowSize);
  const frame = useMemo(() => ({ x: 0, y: 0, width, height }), [width, height]);
  return (
    <SafeAreaFrameContext.Provider value={frame}>
      <SafeAreaInsetsContext.Provider value={simulatedInsets ?? browserInsets}>
        {children}
      </SafeAreaInsetsContext.Provider>
    </SafeAreaFrameContext.Provider>
  );
}

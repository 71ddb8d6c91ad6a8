import type { ReactNode } from 'react';
import { initialWindowMetrics, SafeAreaProvider as Provider } from 'react-native-safe-area-context';

export const SafeAreaProvider = ({ children }: { children: ReactNode }) => (
  <Provider initialMetrics={initialWindowMetrics}>{children}</Provider>
);

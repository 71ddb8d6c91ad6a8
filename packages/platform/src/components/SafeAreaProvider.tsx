import type { ReactNode } from 'react';

/**
 * Tells everything inside how far the system's bars reach into the window. Read it with
 * `useSafeAreaInsets` and `useSafeAreaFrame` of react-native-safe-area-context.
 */
export declare function SafeAreaProvider(props: { children: ReactNode }): ReactNode;

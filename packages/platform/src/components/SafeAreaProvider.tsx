import type { ReactNode } from 'react';

/**
 * Provides the insets of the system's bars. Read them with `useSafeAreaInsets` and
 * `useSafeAreaFrame` of react-native-safe-area-context.
 */
export declare function SafeAreaProvider(props: { children: ReactNode }): ReactNode;

import { createContext, type ReactNode, type RefObject, useContext, useRef } from 'react';
import { type HostInstance, View } from 'react-native';

const ScreenContext = createContext<RefObject<HostInstance | null> | undefined>(undefined);

/** The root view of the surrounding screen, if that has a `ScreenContextProvider`. */
export const useScreenRef = () => useContext(ScreenContext);

/** A screen's root view, from which its content can be measured. */
export function ScreenContextProvider({ children }: { children?: ReactNode }) {
  const root = useRef<HostInstance>(null);
  return (
    <View ref={root} collapsable={false} style={{ flex: 1 }}>
      <ScreenContext value={root}>{children}</ScreenContext>
    </View>
  );
}

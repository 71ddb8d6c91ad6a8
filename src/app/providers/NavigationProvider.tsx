import { NavigationContainer } from '@react-navigation/native';
import type { PropsWithChildren } from 'react';
import { navigationRef } from '#core/navigation';

export const NavigationProvider = ({ children }: PropsWithChildren) => (
  // A page that this phone doesn't have, or not now, simply doesn't open.
  <NavigationContainer ref={navigationRef} onUnhandledAction={() => {}}>
    {children}
  </NavigationContainer>
);

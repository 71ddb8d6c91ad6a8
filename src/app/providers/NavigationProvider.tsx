import { NavigationContainer } from '@react-navigation/native';
import type { PropsWithChildren } from 'react';
import { navigationRef } from '#app/navigators';

export const NavigationProvider = ({ children }: PropsWithChildren) => (
  <NavigationContainer ref={navigationRef}>{children}</NavigationContainer>
);

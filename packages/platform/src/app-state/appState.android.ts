import { AppState as NativeAppState } from 'react-native';
import type { AppState, AppStateName } from './appState';

const on = (event: 'focus' | 'memoryWarning') => (listener: () => void) => {
  const subscription = NativeAppState.addEventListener(event, listener);
  return () => subscription.remove();
};

export const appState: AppState = {
  get: () => (NativeAppState.currentState ?? 'active') as AppStateName,
  subscribe(listener) {
    const subscription = NativeAppState.addEventListener('change', (state) =>
      listener(state as AppStateName),
    );
    return () => subscription.remove();
  },
  onFocus: on('focus'),
  // React Native doesn't forward Android's memory warnings, but a host application may.
  onMemoryWarning: on('memoryWarning'),
};

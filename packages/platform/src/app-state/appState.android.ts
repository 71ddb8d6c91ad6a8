import { AppState as NativeAppState } from 'react-native';
import type { AppState, AppStateName } from './appState';

export const appState: AppState = {
  get: () => (NativeAppState.currentState ?? 'active') as AppStateName,
  subscribe(listener) {
    const subscription = NativeAppState.addEventListener('change', (state) =>
      listener(state as AppStateName),
    );
    return () => subscription.remove();
  },
  onFocus(listener) {
    const subscription = NativeAppState.addEventListener('focus', listener);
    return () => subscription.remove();
  },
};

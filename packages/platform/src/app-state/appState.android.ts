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
  // React Native passes Android's own warnings on to nobody. Of the apps that aren't in sight, the
  // system closes the largest first.
  onMemoryWarning: (listener) =>
    appState.subscribe((state) => {
      if (state === 'background') listener();
    }),
};

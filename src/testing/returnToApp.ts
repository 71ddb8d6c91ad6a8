import { deviceSimulator } from '@ledgora/platform';
import { act } from '@testing-library/react-native';

/** Simulates that the user leaves the app and comes back to it. */
export async function returnToApp() {
  await act(async () => deviceSimulator.appState.set('background'));
  await act(async () => deviceSimulator.appState.set('active'));
}

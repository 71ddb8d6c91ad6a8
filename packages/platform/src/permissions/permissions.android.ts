import { getPermissionsAsync, requestPermissionsAsync } from 'expo-notifications';
import { PermissionsAndroid, type TurboModule, TurboModuleRegistry } from 'react-native';
import { inOwnWindow } from '../app-state/ownWindows';
import type { PermissionStatus, Permissions } from './permissions';

const names = {
  camera: PermissionsAndroid.PERMISSIONS.CAMERA,
  storage: PermissionsAndroid.PERMISSIONS.WRITE_EXTERNAL_STORAGE,
};

const answers = {
  granted: 'granted',
  denied: 'denied',
  never_ask_again: 'blocked',
} as const;

interface Host extends TurboModule {
  /** Whether the user has refused once, and can still be asked. */
  shouldShowRequestPermissionRationale(name: string): Promise<boolean>;
}
const host = TurboModuleRegistry.get<Host>('PermissionsAndroid');

/** Permissions whose prompt the user may have dismissed since the app started. */
const left = new Set<keyof typeof names>();

async function ask(permission: keyof typeof names): Promise<PermissionStatus> {
  const name = names[permission];
  const wasRefused = await host?.shouldShowRequestPermissionRationale(name);
  const answer = await PermissionsAndroid.request(name);
  // React Native also returns "never_ask_again" when the user dismisses the first prompt. Only the answer to the
  // next request tells the two apart.
  if (answer !== 'never_ask_again' || wasRefused || left.has(permission)) return answers[answer];
  left.add(permission);
  return 'denied';
}

const notifications = (answer: { granted: boolean; canAskAgain: boolean }): PermissionStatus =>
  answer.granted ? 'granted' : answer.canAskAgain ? 'denied' : 'blocked';

/**
 * Requests of the last second, so that a double tap makes only one: while a prompt is open, React Native forgets all
 * but the last. They aren't kept until the answer, which never comes if Android recreates the activity meanwhile.
 */
const recent = new Map<string, Promise<PermissionStatus>>();

export const permissions: Permissions = {
  async check(permission) {
    if (permission === 'notifications') return notifications(await getPermissionsAsync());
    return (await PermissionsAndroid.check(names[permission])) ? 'granted' : 'denied';
  },
  request(permission) {
    const forget = () => void recent.delete(permission);
    const answer =
      recent.get(permission) ??
      inOwnWindow(async () => {
        if (permission === 'notifications') return notifications(await requestPermissionsAsync());
        return ask(permission);
      }, 'activity').finally(forget);
    recent.set(permission, answer);
    setTimeout(forget, 1000);
    return answer;
  },
};

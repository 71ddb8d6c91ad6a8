import { getPermissionsAsync, requestPermissionsAsync } from 'expo-notifications';
import { PermissionsAndroid } from 'react-native';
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

const notifications = (answer: { granted: boolean; canAskAgain: boolean }): PermissionStatus =>
  answer.granted ? 'granted' : answer.canAskAgain ? 'denied' : 'blocked';

export const permissions: Permissions = {
  async check(permission) {
    if (permission === 'notifications') return notifications(await getPermissionsAsync());
    return (await PermissionsAndroid.check(names[permission])) ? 'granted' : 'denied';
  },
  request: (permission) =>
    inOwnWindow(async () => {
      if (permission === 'notifications') return notifications(await requestPermissionsAsync());
      return answers[await PermissionsAndroid.request(names[permission])];
    }, 'activity'),
};

import { deviceSimulator, keyStore } from '@ledgora/platform';
import {
  createSetting,
  onOff,
  type PhoneSetting,
  type PhoneSettings,
} from '@ledgora/platform/simulator';
import { PersistentStorageKey } from '#core/storage';
import { type DeviceFlag, deviceFlags } from './deviceFlags';

const key = PersistentStorageKey.DeviceFlagOverrideValues;
const overrides = createSetting<Partial<Record<DeviceFlag, boolean>>>(null, {});
const read = (text: string | null) => overrides.set(JSON.parse(text ?? '{}'));
keyStore.getItem(key).then(read);
keyStore.subscribe?.(key, read);

const settingOf = (flag: DeviceFlag): PhoneSetting<boolean> => ({
  get: () => overrides.get()[flag] ?? deviceFlags[flag].default,
  set: (value) => void keyStore.setItem(key, JSON.stringify({ ...overrides.get(), [flag]: value })),
  subscribe: (listener) => overrides.subscribe(() => listener(settingOf(flag).get())),
});

export const flagPhoneSettings: PhoneSettings = {
  'Device flags': Object.fromEntries(
    Object.entries(deviceFlags).map(([flag, { label }]) => [
      label,
      [settingOf(flag as DeviceFlag), onOff],
    ]),
  ),
  'After the next start': { 'Internal build': [deviceSimulator.internalBuild, onOff] },
};

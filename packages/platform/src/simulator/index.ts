import type { DeviceValue } from '../deviceValue';

export { createSetting, type Setting } from './setting';

/** A setting of the simulated phone that its panel can change. */
export interface PhoneSetting<T = any> extends DeviceValue<T> {
  set(value: T): void;
}

/** Rows of the simulated phone's panel: by group, then by label, each with its choices. */
export type PhoneSettings = Record<string, Record<string, [PhoneSetting, Record<string, unknown>]>>;

export const onOff = { Off: false, On: true };

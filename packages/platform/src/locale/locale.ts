import type { DeviceValue } from '../deviceValue';

export interface NumberFormat {
  decimalSeparator?: string;
  groupingSeparator?: string;
}

/** The user's language tags, the preferred one first. */
export declare const locales: DeviceValue<readonly string[]>;
/** The separators that the phone's settings name, if they do. */
export declare const numberFormat: DeviceValue<NumberFormat>;
/** An IANA name such as "Europe/Berlin". */
export declare const timeZone: DeviceValue<string>;

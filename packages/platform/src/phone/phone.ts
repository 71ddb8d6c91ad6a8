export interface Phone {
  readonly os: 'android';
  /** Android's API level. */
  readonly version: number;
  select<T>(choices: { android?: T; default?: T }): T | undefined;
}

/** What the app asks instead of react-native's Platform: the browser stands in for an Android phone. */
export declare const phone: Phone;

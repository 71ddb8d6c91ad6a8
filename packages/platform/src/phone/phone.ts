export interface Phone {
  readonly os: 'android';
  /** Android's API level. */
  readonly version: number;
}

/**
 * Used instead of React Native's `Platform`, because the browser stands in for an Android phone.
 */
export declare const phone: Phone;

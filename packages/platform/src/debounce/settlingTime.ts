/** For how many milliseconds presses are ignored after the content has changed. */
export declare const settlingTime: { get(): number };

/** Whether this build has the features that only the bank's own staff may use. */
export declare const internalBuild: { get(): boolean };

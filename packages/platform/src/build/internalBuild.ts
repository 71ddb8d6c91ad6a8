/** Whether this build opens what only the bank's own people see. */
export declare const internalBuild: { get(): boolean };

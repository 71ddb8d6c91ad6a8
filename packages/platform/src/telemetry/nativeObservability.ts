/** The host application's own observability module, which offers nothing to the app yet. */
export declare const nativeObservability: object;

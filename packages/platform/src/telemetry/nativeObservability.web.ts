export const nativeObservability = {};

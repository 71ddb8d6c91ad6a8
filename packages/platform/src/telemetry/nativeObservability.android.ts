import { NativeModules, TurboModuleRegistry } from 'react-native';

const name = 'NativeVendrixObservability';

export const nativeObservability: object =
  TurboModuleRegistry.get(name) ?? NativeModules[name] ?? {};

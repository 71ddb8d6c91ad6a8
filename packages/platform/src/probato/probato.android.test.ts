import { OnDeviceProbatoNativeModule, ProbatoNativeModule } from './probato.android';

// React Native returns null for modules that the host application lacks.
jest.mock('react-native', () => ({ NativeModules: new Proxy({}, { get: () => null }) }));

test('without the screenshot modules, the app is drawn as usual', () => {
  expect([ProbatoNativeModule, OnDeviceProbatoNativeModule]).toEqual([undefined, undefined]);
});

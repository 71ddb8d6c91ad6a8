import { OnDeviceProbatoNativeModule, ProbatoNativeModule } from './probato.android';

// React Native returns null for modules that the host application lacks.
jest.mock('react-native', () => ({ NativeModules: new Proxy({}, { get: () => null }) }));

test('a phone that takes no pictures draws the app as people see it', () => {
  expect([ProbatoNativeModule, OnDeviceProbatoNativeModule]).toEqual([undefined, undefined]);
});

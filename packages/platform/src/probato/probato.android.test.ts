import { OnDeviceProbatoNativeModule, ProbatoNativeModule } from './probato.android';

// What a phone gives for a module that its host application lacks.
jest.mock('react-native', () => ({ NativeModules: new Proxy({}, { get: () => null }) }));

test('a phone that takes no pictures draws the app as people see it', () => {
  expect([ProbatoNativeModule, OnDeviceProbatoNativeModule]).toEqual([undefined, undefined]);
});

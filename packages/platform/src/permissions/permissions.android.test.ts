import { permissions } from './permissions.android';

/** What the user does at each prompt. After two refusals the phone doesn't show it any more. */
let mockSteps: ('leave' | 'refuse' | 'lose')[] = [];
let mockRefusals = 0;

jest.mock('expo-notifications', () => ({}));
jest.mock('react-native', () => {
  const canExplain = () => mockRefusals === 1;
  return {
    PermissionsAndroid: {
      PERMISSIONS: { CAMERA: 'camera', WRITE_EXTERNAL_STORAGE: 'storage' },
      async request() {
        const step = mockRefusals < 2 ? mockSteps.shift() : undefined;
        if (step === 'lose') await new Promise(() => {});
        if (step === 'refuse') mockRefusals += 1;
        return canExplain() ? 'denied' : 'never_ask_again';
      },
    },
    TurboModuleRegistry: {
      get: () => ({ shouldShowRequestPermissionRationale: async () => canExplain() }),
    },
  };
});

test('a user who dismisses the prompt is asked again, until they have refused twice', async () => {
  mockSteps = ['leave', 'refuse', 'refuse'];
  const ask = () => permissions.request('camera');
  expect([await ask(), await ask(), await ask()]).toEqual(['denied', 'denied', 'blocked']);
});

test('a double tap asks the user once', async () => {
  mockRefusals = 0;
  mockSteps = ['refuse', 'refuse'];
  await Promise.all([permissions.request('camera'), permissions.request('camera')]);
  expect(mockRefusals).toBe(1);
});

test('a prompt whose answer was lost doesn’t block the next request', async () => {
  jest.useFakeTimers();
  mockRefusals = 0;
  mockSteps = ['lose', 'refuse'];
  void permissions.request('camera');
  await jest.advanceTimersByTimeAsync(1000);
  void permissions.request('camera');
  await jest.advanceTimersByTimeAsync(1000);
  expect(mockRefusals).toBe(1);
  jest.useRealTimers();
});

test('without a prompt, the second request reports that the permission is blocked', async () => {
  mockRefusals = 2;
  expect(await permissions.request('storage')).toBe('denied');
  expect(await permissions.request('storage')).toBe('blocked');
});

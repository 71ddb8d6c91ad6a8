import { deviceSimulator as phone } from '@ledgora/platform';
import type { PhoneSettings } from '@ledgora/platform/simulator';

export const cameraPhoneSettings: PhoneSettings = {
  Camera: {
    'It sees': [
      phone.cameraView,
      {
        'A check': 'readable',
        'A blurred check': 'blurred',
        'Only the front of a check': 'front only',
        'A file of my own': 'file',
        "Nothing, it doesn't start": 'none',
      },
    ],
  },
};

import { deviceSimulator as phone } from '@ledgora/platform';
import type { PhoneSettings } from '@ledgora/platform/simulator';

export const walletPhoneSettings: PhoneSettings = {
  'Phone wallet': {
    Holds: [phone.walletCards, { 'No card': [] }],
    'Takes a card': [
      phone.walletCheck,
      {
        'Each card once': 'by card',
        No: 'no',
        'Once its owner is known': 'verify',
        'With an error': 'error',
        Crashes: 'crash',
        'Never answers': 'silent',
      },
    ],
    'Its own screens': [
      phone.walletAnswer,
      {
        'Ask me': 'ask',
        'Add the card': 'add',
        'Back out': 'cancelled',
        'Back out, with the other code': 'USER_CANCELED',
        Fail: 'fail',
        'Never answer': 'silent',
      },
    ],
  },
};

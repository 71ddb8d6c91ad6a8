import { deviceSimulator as phone } from '@ledgora/platform';
import type { PhoneSettings } from '@ledgora/platform/simulator';

export const plaidPhoneSettings: PhoneSettings = {
  'Another bank': {
    Name: [phone.plaidBank, { 'Dockside Bank': 'Dockside Bank', 'Casco Savings': 'Casco Savings' }],
    'People there': [
      phone.plaidAnswer,
      {
        'Ask me': 'ask',
        'Pick the first account': 'one account',
        'Pick the second account': 'other account',
        'Pick both accounts': 'two accounts',
        'Pick one without a name': 'no name',
        Leave: 'exit',
        'Leave with an error': 'error',
        "Can't open it": 'broken',
      },
    ],
  },
};

import type { RouteMetadata } from '#core/navigation';

export const moveMoneyMetadata: RouteMetadata = {
  search: {
    description:
      'Launcher for money movement: send to a recipient, transfer between accounts and add money by ACH pull.',
    terms: [
      'move money',
      'send',
      'transfer',
      'send money',
      'transfer funds',
      'add money',
      'ACH',
      'ACH pull',
      'pull money',
    ],
    tasks: [
      'send money',
      'transfer between accounts',
      'move funds',
      'pay someone',
      'add money',
      'pull money by ACH',
    ],
    category: 'money-movement',
  },
};

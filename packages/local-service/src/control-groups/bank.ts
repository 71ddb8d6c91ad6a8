import { faults } from '../faults';

export const group = {
  title: 'Requests to the bank',
  choices: {
    bank: faults,
    bankDelaySeconds: [0, 1, 3, 10],
  },
  labels: { bank: 'All requests', bankDelaySeconds: 'Delay in seconds' },
} as const;

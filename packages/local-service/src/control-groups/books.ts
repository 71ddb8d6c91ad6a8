import { bankChoices } from '../bank/switches';

export const group = {
  title: 'What the bank knows',
  choices: { ...bankChoices, nowFeed: ['usual', 'empty'] },
} as const;

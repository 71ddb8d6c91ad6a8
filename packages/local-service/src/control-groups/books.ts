export const group = {
  title: 'What the bank knows',
  choices: {
    verification: ['none', 'active', 'pending'],
    cardsDisabled: [false, true],
    nowFeed: ['usual', 'empty'],
    credit: ['usual', 'none', 'proposal', 'pending', 'active', 'closed', 'ineligible'],
  },
} as const;

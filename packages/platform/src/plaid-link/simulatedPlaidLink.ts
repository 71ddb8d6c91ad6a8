import { automated } from '../simulator/automated';
import { createSetting } from '../simulator/setting';

/**
 * The user's accounts at other banks. The sample business has already linked the one at the second
 * bank.
 */
export const plaidBanks = {
  'Dockside Bank': [
    { name: 'Business checking', mask: '4417' },
    { name: 'Reserve', mask: '9020' },
  ],
  'Casco Savings': [
    { name: 'Savings', mask: '0384' },
    { name: 'Second savings', mask: '5118' },
  ],
} as const;

/** The bank that the user finds. */
export const plaidBank = createSetting<keyof typeof plaidBanks>('plaidBank', 'Dockside Bank');

export const plaidAnswers = {
  'one account': 'Pick the first account',
  'other account': 'Pick the second account',
  'two accounts': 'Pick both accounts',
  'no name': 'Pick one without a name',
  exit: 'Leave',
  error: 'Leave with an error',
} as const;

/** What the user does there: "ask" lets them choose, "broken" doesn't even open. */
export const plaidAnswer = createSetting<keyof typeof plaidAnswers | 'ask' | 'broken'>(
  'plaidAnswer',
  automated ? 'one account' : 'ask',
);

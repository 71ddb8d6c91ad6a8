import type { BankBusiness } from '../BankBusiness';
import { harborCoffee } from './harborCoffee';
import { harborRoastery } from './harborRoastery';
import { lindqvistHolding } from './lindqvistHolding';
import { lindqvistPrints } from './lindqvistPrints';
import { okaforStudio } from './okaforStudio';

export const sampleBusinesses = (): BankBusiness[] => [
  harborCoffee(),
  harborRoastery(),
  lindqvistPrints(),
  lindqvistHolding(),
  okaforStudio(),
];

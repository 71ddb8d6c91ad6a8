import type { BankBusiness } from '../BankBusiness';
import { fairClaimsRecords } from './fairClaimsRecords';
import { harborCoffee } from './harborCoffee';
import { harborRoastery } from './harborRoastery';
import { lindqvistConsulting } from './lindqvistConsulting';
import { lindqvistPrints } from './lindqvistPrints';
import { okaforStudio } from './okaforStudio';
import { closedPierBoats, paperlessPress, pricelessAntiques, twinHarborBoats } from './rareCases';
import { rushHourKiosk } from './rushHourKiosk';

/** The businesses of each sample person, by email address. */
export const sampleBooks: Record<string, (() => BankBusiness)[]> = {
  'owner@harbor.example': [harborCoffee, harborRoastery, lindqvistPrints, lindqvistConsulting],
  'solo@harbor.example': [okaforStudio],
  'busy@harbor.example': [rushHourKiosk],
  'rare@harbor.example': [
    fairClaimsRecords,
    paperlessPress,
    twinHarborBoats,
    closedPierBoats,
    pricelessAntiques,
  ],
};

import { Ledger } from '../Ledger';
import { createBusiness, mara } from './createBusiness';

/** The café's roastery. It opened its account this week, and nothing has happened there yet. */
export function harborRoastery() {
  const ledger = new Ledger([
    { id: '7318824', nickname: null, number: '730014402209', primary: true, openingCents: 0 },
  ]);
  return createBusiness({
    holder: mara,
    publicUuid: 'c3a85e07-12fb-4d69-9e48-07d1f6a2b83c',
    id: '5102',
    name: 'Harbor Roastery',
    storeId: 102,
    connections: [
      { type: 'marketplace', name: 'Pier Market', domain: null },
      { type: 'shop', name: null, domain: 'harbor-roastery.shops.ledgora.localhost' },
    ],
    address: {
      address1: '9 Thompson Wharf',
      city: 'Portland',
      province: 'ME',
      zip: '04101',
      country: 'US',
    },
    ledger,
    betaFlags: ['domestic_us_wires', 'fundara_line_rollout', 'e8c681d9'],
    credit: {
      id: 'gid://vendrix/ToravelAccount/702',
      status: 'proposal',
      limitCents: 18_000_00,
      // `rate` is that of a year, `monthlyRate` that of a month.
      price: { rate: '0.1740', monthlyRate: '0.0145', remittanceRate: '0.12' },
      identityChecks: [{ status: 'passed' }],
      acceptedAt: null,
      draws: [],
    },
  });
}

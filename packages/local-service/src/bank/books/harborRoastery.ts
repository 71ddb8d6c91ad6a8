import { Day } from '../calendar';
import { Ledger } from '../Ledger';
import { receivedFrom, sentTo } from '../sorts';
import { createBusiness, endWith, mara, writerOf } from './createBusiness';

const MAIN = '7318824';

/** The café's roastery. It has had its account for three weeks and hasn't opened yet. */
export function harborRoastery() {
  const ledger = new Ledger([
    { id: MAIN, nickname: null, number: '730014402209', primary: true, openingCents: 0 },
  ]);
  const write = writerOf(ledger);
  write(new Day(19).at(14), MAIN, 12_000_00, 'Mara Lindqvist', receivedFrom('Mara Lindqvist'));
  write(new Day(16).at(10), MAIN, -1_950_00, 'Thompson Wharf LLC', sentTo('Thompson Wharf LLC'));
  endWith(ledger, { [MAIN]: 10_050_00 });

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
      monthlyRate: '0.0145',
      remittanceRate: '0.12',
      acceptedAt: null,
      draws: [],
    },
  });
}

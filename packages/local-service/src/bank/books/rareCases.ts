import type { BankBusiness, Credit } from '../BankBusiness';
import { daysFromNow, lastDays } from '../calendar';
import { type Account, Ledger } from '../Ledger';
import { payout } from '../sorts';
import { createBusiness, createCard, endWith, shop, writerOf } from './createBusiness';

export const nina = { id: '5310', name: 'Nina Petrov', phone: '+1 401 555 0163' };

const account = (number: number, facts: Partial<Account> = {}): Account => ({
  id: String(7_400_000 + number),
  nickname: null,
  number: String(730_020_000_000 + number * 97),
  primary: true,
  openingCents: 0,
  ...facts,
});

const credit = (number: number): Credit => ({
  id: `gid://vendrix/ToravelAccount/${number}`,
  status: 'active',
  limitCents: 25_000_00,
  price: { rate: '0.0130', monthlyRate: '0.0130', remittanceRate: '0.12' },
  acceptedAt: daysFromNow(-30),
  draws: [],
  identityChecks: [{ status: 'passed' }],
});

/** A small store that shows one rare case. */
function smallStore(
  number: number,
  name: string,
  handle: string,
  accounts: Account[],
  facts: Partial<BankBusiness>,
) {
  const ledger = new Ledger(accounts);
  const [main] = accounts;
  if (main) {
    const write = writerOf(ledger);
    for (const day of lastDays(30))
      if (day.isOn('Tue', 'Fri'))
        write(day.at(5), main.id, day.about(420_00), 'Vendrix Payments', payout);
    endWith(ledger, { [main.id]: 5_200_00 });
  }
  return createBusiness({
    holder: nina,
    publicUuid: `7d0c5e1a-3b42-4c8f-9a61-4f2e80b7c${number}`,
    id: String(5000 + number),
    name,
    storeId: number,
    connections: shop(name, handle),
    address: {
      address1: `${number} Thames Street`,
      city: 'Newport',
      province: 'RI',
      zip: '02840',
      country: 'US',
    },
    ledger,
    betaFlags: ['check_deposits', 'domestic_us_wires', 'fundara_line_rollout', 'e8c681d9'],
    ...facts,
  });
}

export const paperlessPress = () =>
  smallStore(311, 'Paperless Press', 'paperless-press', [account(311)], {
    cards: [
      createCard({ id: '8860011', accountId: '7400311', last4: '6204', kind: 'virtual' }),
      createCard({
        id: '8860022',
        accountId: '7400311',
        last4: '9871',
        kind: 'virtual',
        status: 'locked',
      }),
    ],
  });

export const twinHarborBoats = () =>
  smallStore(
    312,
    'Twin Harbor Boats',
    'twin-harbor-boats',
    [account(312), account(412, { nickname: 'Boatyard', primary: false, takesDraws: true })],
    { credit: credit(712) },
  );

export const closedPierBoats = () =>
  smallStore(313, 'Closed Pier Boats', 'closed-pier-boats', [account(313, { takesDraws: false })], {
    credit: credit(713),
  });

export const pricelessAntiques = () =>
  smallStore(314, 'Priceless Antiques', 'priceless-antiques', [account(314)], {
    credit: { ...credit(714), price: null },
  });

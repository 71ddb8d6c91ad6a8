/*
 * Assembles the café as one business: address, cards, recipients, outside accounts, limits and a
 * credit line, handed to createBusiness in a single object. The transactions come from
 * harborCoffeeBooks(), which builds a new ledger on each call. Card and account ids are partly
 * shared through constants, while draw amounts, payee names and the last digits of outside
 * accounts are typed out both here and in the ledger code, with nothing to check that they agree.
 * The credit dates are counted from today, so they keep their distance from the ledger's dates
 * whenever this runs.
 */
import { daysFromNow } from '../calendar';
import { createBusiness, createCard, mara, shop } from './createBusiness';
import { harborCoffeeBooks, MAIN, ONLINE_CARD, PAYROLL, SHOP_CARD } from './harborCoffeeBooks';

/**
 * The ledger and the daysFromNow dates are worked out when this is called, not when the module
 * loads. sampleBooks in index.ts therefore lists the function itself and leaves the call to its
 * user.
 */
export function harborCoffee() {
  // One object serves as both address and shippingAddress below, so an edit here changes both.
  // Give shippingAddress an object of its own if the two should ever differ.
  const address = {
    address1: '214 Commercial Street',
    address2: null,
    city: 'Portland',
    province: 'ME',
    zip: '04101',
    country: 'US',
  };
  // Several values repeat what writeEvents records and must change together with it. Draw 7912 is
  // 6,000.00 funded 63 days ago and draw 7948 is 3,500.00 funded 11 days ago, the same amounts and
  // days as the two creditDraw records. External account 9104 ends in 6620 like the incoming bank
  // transfer, and recipient 9303 has an account ending in 3071 like the wire. Card 8790021 has to
  // stay listed, because SHOP_CARD names it as the card it replaces. Amounts are whole cents, so
  // 25_000_00 is 25,000.00.
  return createBusiness({
    holder: mara,
    publicUuid: '6f2d1c94-8b07-4e35-a1d6-3c90be57f412',
    id: '5101',
    name: 'Harbor Coffee',
    storeId: 101,
    connections: shop('Harbor Coffee', 'harbor-coffee'),
    address,
    shippingAddress: address,
    ledger: harborCoffeeBooks(),
    betaFlags: ['check_deposits', 'domestic_us_wires', 'fundara_line_rollout', 'e8c681d9'],
    cards: [
      createCard({ id: SHOP_CARD, accountId: MAIN, last4: '4417', replacementForId: '8790021' }),
      createCard({ id: ONLINE_CARD, accountId: MAIN, last4: '9026', kind: 'virtual' }),
      createCard({
        id: '8841950',
        accountId: PAYROLL,
        last4: '1180',
        kind: 'virtual',
        status: 'locked',
      }),
      createCard({
        id: '8790021',
        accountId: MAIN,
        last4: '2263',
        status: 'canceled',
        cancellationReason: 'lost',
      }),
    ],
    recipients: [
      {
        id: '9301',
        name: 'Andina Green Coffee',
        nickname: 'Beans',
        type: 'BUSINESS',
        methods: [
          { id: '9401', kind: 'US_ACH', accountNumber: '440917725518', routingNumber: '129000020' },
          {
            id: '9402',
            kind: 'US_DOMESTIC_WIRE',
            accountNumber: '440917725518',
            routingNumber: '129000020',
            address: {
              address1: '88 Marginal Way',
              city: 'Boston',
              province: 'MA',
              zip: '02128',
              country: 'US',
            },
          },
        ],
        lastUsedMethodId: '9401',
      },
      {
        id: '9302',
        name: 'Dana Whitfield',
        nickname: 'Rent',
        type: 'INDIVIDUAL',
        methods: [
          { id: '9403', kind: 'US_ACH', accountNumber: '20081146', routingNumber: '129000020' },
        ],
        lastUsedMethodId: '9403',
      },
      {
        id: '9303',
        name: 'Orion Coffee Machines',
        nickname: null,
        type: 'BUSINESS',
        methods: [
          {
            id: '9404',
            kind: 'US_DOMESTIC_WIRE',
            accountNumber: '7710043071',
            routingNumber: '129000020',
            address: {
              address1: '1450 Fulton Street',
              address2: 'Suite 3',
              city: 'Seattle',
              province: 'WA',
              zip: '98109',
              country: 'US',
            },
          },
        ],
      },
      {
        id: '9304',
        name: 'Finca La Esperanza',
        nickname: null,
        type: 'BUSINESS',
        methods: [
          {
            id: '9405',
            kind: 'INTERNATIONAL_WIRE',
            accountNumber: '05104401882',
            routingNumber: '129000020',
            address: {
              address1: 'Vereda El Carmen 12',
              city: 'Pitalito',
              province: 'Huila',
              zip: '417030',
              country: 'CO',
            },
          },
        ],
      },
      { id: '9305', name: 'Eli Novak', nickname: null, type: 'INDIVIDUAL', methods: [] },
    ],
    externalAccounts: [
      { id: '9104', institution: 'First Coast Bank', lastDigits: '6620', status: 'active' },
      {
        id: '9105',
        institution: 'Casco Savings',
        lastDigits: '0384',
        status: 'reauthorization_needed',
      },
      { id: '9106', institution: 'Maritime Credit Union', lastDigits: '7719', status: 'removed' },
    ],
    limits: [
      { type: 'outgoing', period: 'DAY', cents: 25_000_00, count: null },
      { type: 'outgoing', period: 'MONTH', cents: 150_000_00, count: null },
      { type: 'incoming', period: 'DAY', cents: 5_000_00, count: 5 },
      { type: 'incoming', period: 'WEEK', cents: 15_000_00, count: null },
      { type: 'check_deposit', period: 'DAY', cents: 5_000_00, count: null },
      { type: 'check_deposit', period: 'MONTH', cents: 20_000_00, count: null },
      { type: 'cash_voucher', period: 'DAY', cents: 500_00, count: 3 },
    ],
    credit: {
      id: 'gid://vendrix/ToravelAccount/701',
      status: 'active',
      limitCents: 40_000_00,
      price: { rate: '0.0125', monthlyRate: '0.0125', remittanceRate: '0.12' },
      identityChecks: [{ status: 'passed' }],
      acceptedAt: daysFromNow(-140),
      draws: [
        {
          id: 'gid://vendrix/Tranche/7912',
          name: 'Second grinder',
          cents: 6_000_00,
          requested: daysFromNow(-64),
          funded: daysFromNow(-63),
          repaysFrom: daysFromNow(-34),
          repaidCents: 2_140_00,
          interestCents: 118_40,
        },
        {
          id: 'gid://vendrix/Tranche/7948',
          name: 'Holiday stock',
          cents: 3_500_00,
          requested: daysFromNow(-12),
          funded: daysFromNow(-11),
          repaysFrom: daysFromNow(18),
          repaidCents: 0,
          interestCents: 17_50,
        },
      ],
    },
  });
}

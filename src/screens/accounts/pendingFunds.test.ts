import { CurrencyCode } from '#core/schema';
import { pendingFundsOf } from './pendingFunds';

const facts = (id: string, day: number) => ({
  id,
  amount: { amount: '12.50', currencyCode: CurrencyCode.Usd },
  createdAt: `2026-05-0${day}T09:00:00Z`,
});
const bank = (institutionName: string | null) => ({
  id: '7',
  institutionName,
  accountNumberLastDigits: '6620',
});

test('pending funds are named after their source and sorted newest first', () => {
  const funds = pendingFundsOf(
    {
      id: '1',
      pendingInboundTransfers: {
        nodes: [
          { ...facts('a', 2), externalAccount: bank('First Coast Bank') },
          { ...facts('b', 5), externalAccount: bank(null) },
          facts('c', 4),
        ],
      },
      pendingCheckDeposits: {
        nodes: [
          { ...facts('d', 3), description: 'Pier 9 Catering' },
          { ...facts('e', 6), description: '' },
        ],
      },
    },
    { translate: (key) => key },
  );
  expect(funds.map(({ display, status }) => [display.title, status])).toEqual(
    ['checkDeposit', 'bankTransfer', 'cashDeposit', 'Pier 9 Catering', 'First Coast Bank'].map(
      (title) => [title, 'PENDING'],
    ),
  );
});

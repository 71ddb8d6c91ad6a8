import { CurrencyCode } from '#core/schema';
import { sumOutstandingBalances } from './sumOutstandingBalances';

test('the balances of all draws add up to the cent', () => {
  const draws = ['20.10', '5.25', '0.07'].map((amount) => ({
    name: 'Draw',
    outstandingBalance: { amount, currencyCode: CurrencyCode.Usd },
  }));
  expect(sumOutstandingBalances(draws)?.amount).toBe('25.42');
  expect(sumOutstandingBalances([])).toBeUndefined();
});

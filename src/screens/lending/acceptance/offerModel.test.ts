import type { FundaraLineOfferFragment } from '#api';
import { CountryCode, CurrencyCode } from '#core/schema';
import { formatRepaymentRateRangeValues, mapFundaraOffer, parseDecimal } from './offerModel';

test.each<[string, number | undefined]>([
  ['0', 0],
  ['0.15', 0.15],
  ['1000.00', 1000],
  ...['', '-1', '+1', '01', '.5', '5.', '1e3', '1,000', ' 1', '1\n', '9'.repeat(400)].map(
    (text): [string, undefined] => [text, undefined],
  ),
])('"%s" is read as %s', (text, value) => expect(parseDecimal(text)).toBe(value));

const offer: FundaraLineOfferFragment = {
  id: '1',
  countryCode: CountryCode.Us,
  lendingPartners: { loan: ' WebBank ' },
  limit: { amount: '0.01', currencyCode: CurrencyCode.Usd },
  price: { apr: { currentRate: '0.1740', monthlyCurrentRate: '0.0145' } },
  remittanceRate: { min: '0', max: '1' },
};
const ofPrice = (currentRate: string | null, monthlyCurrentRate: string | null = null) => ({
  price: { apr: { currentRate, monthlyCurrentRate } },
});

test('an offer has a monthly rate, even if the server sends only one rate', () => {
  expect(mapFundaraOffer(offer)).toMatchObject({
    monthlyAprRate: '0.0145',
    disclosure: { countryCode: 'US', loanPartner: 'WebBank' },
  });
  expect(mapFundaraOffer({ ...offer, ...ofPrice('0.0125') })?.monthlyAprRate).toBe('0.0125');
});

test.each<Partial<FundaraLineOfferFragment>>([
  { limit: { amount: '0.00', currencyCode: CurrencyCode.Usd } },
  { limit: { amount: '100', currencyCode: CurrencyCode.Cad } },
  { limit: null },
  { remittanceRate: { min: '0.2', max: '0.1' } },
  { remittanceRate: { min: '0.2', max: '1.01' } },
  { price: { apr: null } },
  ofPrice(''),
  ofPrice('0.000'),
  { lendingPartners: { loan: 'Web Bank' } },
  { countryCode: CountryCode.Ca },
])('an offer with %j is not shown', (change) =>
  expect(mapFundaraOffer({ ...offer, ...change })).toBeUndefined(),
);

test.each([
  ['{}%', 0.1, 0.125, '10', '12.5%'],
  ['{}%', 0, 0, '0', '0%'],
  ['%{}', 0.1, 0.17, '%10', '%17'],
])(
  'in a range of rates as %s a trailing percent sign is written once',
  (form, minRate, maxRate, min, max) => {
    const formatNumber = (value: number) => String(Math.round(value * 10) / 10);
    const formatPercentage = (value: number) => form.replace('{}', formatNumber(value * 100));
    expect(
      formatRepaymentRateRangeValues({ minRate, maxRate, formatNumber, formatPercentage }),
    ).toEqual({ min, max });
  },
);

import { keyStore } from '@ledgora/platform';
import { OpenPayments } from './openPayments';

beforeEach(async () => keyStore.multiRemove(await keyStore.getAllKeys()));
afterEach(() => jest.restoreAllMocks());

const rent = { amount: '950', to: 'Landlord' };
const keyOf = async (payments: OpenPayments) => (await payments.open(rent)).payment.idempotencyKey;

test('a payment whose answer never came is the same one after the app has started again', async () => {
  const before = await new OpenPayments().open(rent);

  const restarted = new OpenPayments();
  const again = await restarted.open(rent);
  expect(again.payment).toEqual(before.payment);

  await again.end();
  expect(await keyOf(new OpenPayments())).not.toBe(before.payment.idempotencyKey);
});

test('a broken storage stops no payment and makes no second one', async () => {
  for (const operation of ['getItem', 'setItem', 'removeItem'] as const)
    jest.spyOn(keyStore, operation).mockRejectedValue(new Error('store is closed'));
  const payments = new OpenPayments();
  const first = await payments.open(rent);
  expect(await keyOf(payments)).toBe(first.payment.idempotencyKey);
  await first.end();
  expect(await keyOf(payments)).not.toBe(first.payment.idempotencyKey);
});

test('a payment that is over is not taken for the next one when the storage keeps it', async () => {
  const payments = new OpenPayments();
  const first = await payments.open(rent);
  jest.spyOn(keyStore, 'removeItem').mockRejectedValue(new Error('store is closed'));
  await first.end();
  // Its form may be closed only now.
  await first.keep();
  expect(await keyOf(payments)).not.toBe(first.payment.idempotencyKey);
});

test('an earlier form has no say in what became of a later one', async () => {
  const payments = new OpenPayments();
  const closed = await payments.open(rent);
  const resent = await payments.open(rent);
  // The closed form's late no says nothing of the request that is on its way.
  closed.unansweredAt = null;
  await closed.keep();
  expect((await payments.open(rent)).unansweredAt).not.toBeNull();

  await resent.end();
  const next = await keyOf(payments);
  await closed.keep();
  expect(await keyOf(payments)).toBe(next);
  await closed.end();
  await closed.correct('mistyped');
  expect(await keyOf(payments)).toBe(next);
  expect((await payments.open('mistyped')).payment).not.toEqual(closed.payment);
});

test('a corrected payment stays itself, and leaves its earlier inputs to the next one', async () => {
  const payments = new OpenPayments();
  await payments.open(rent);
  const mistyped = await payments.open('mistyped');
  const { payment } = mistyped;
  // It may have moved the money, whatever else was sent with the inputs it has from now on.
  mistyped.unansweredAt = Date.now();
  await mistyped.correct(rent);
  expect(mistyped.payment).toEqual(payment);
  expect(await keyOf(payments)).toBe(payment.idempotencyKey);
  const next = await payments.open('mistyped');
  expect(next.payment.idempotencyKey).not.toBe(payment.idempotencyKey);
});

test('what is left of old payments goes when the app starts', async () => {
  const payments = new OpenPayments();
  await payments.open(rent);
  await payments.tidy();
  expect(await keyStore.getAllKeys()).toHaveLength(1);

  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000);
  await payments.tidy();
  expect(await keyStore.getAllKeys()).toHaveLength(0);
});

import { keyStore } from '@ledgora/platform';
import { OpenPayments } from './openPayments';

beforeEach(async () => keyStore.multiRemove(await keyStore.getAllKeys()));
afterEach(() => jest.restoreAllMocks());

const rent = { amount: '950', to: 'Landlord' };
async function begin(payments: OpenPayments, inputs: unknown = rent) {
  const payment = await payments.open(inputs);
  await payments.begin(payment);
  return payment;
}
const keyOf = async (payments: OpenPayments) => (await begin(payments)).idempotencyKey;

test('an unanswered payment keeps its idempotency key after a restart of the app', async () => {
  const before = await begin(new OpenPayments());

  const restarted = new OpenPayments();
  const again = await restarted.open(rent);
  expect(again).toEqual(before);

  await restarted.end(again);
  expect(await keyOf(new OpenPayments())).not.toBe(before.idempotencyKey);
});

test('two forms that start at the same moment share one payment', async () => {
  const payments = new OpenPayments();
  const [one, other] = await Promise.all([payments.open(rent), payments.open(rent)]);
  expect(other).toBe(one);
});

test('a broken storage neither stops a payment nor causes a second one', async () => {
  for (const operation of ['getItem', 'setItem', 'removeItem'] as const)
    jest.spyOn(keyStore, operation).mockRejectedValue(new Error('store is closed'));
  const payments = new OpenPayments();
  const first = await begin(payments);
  expect(await keyOf(payments)).toBe(first.idempotencyKey);
  await payments.end(first);
  expect(await keyOf(payments)).not.toBe(first.idempotencyKey);
});

test('a payment that has ended is not reused when the storage fails to remove it', async () => {
  const payments = new OpenPayments();
  const first = await begin(payments);
  jest.spyOn(keyStore, 'removeItem').mockRejectedValue(new Error('store is closed'));
  await payments.end(first);
  // Closing its form stores it again.
  await payments.keep(first);
  expect(await keyOf(payments)).not.toBe(first.idempotencyKey);
});

test('an earlier form can’t change the payment of a later one', async () => {
  const payments = new OpenPayments();
  const closed = await begin(payments);
  await payments.end(closed);
  const next = await keyOf(payments);
  await payments.keep(closed);
  expect(await keyOf(new OpenPayments())).toBe(next);
  await payments.end(closed);
  await payments.correct(closed, 'mistyped');
  expect(await keyOf(payments)).toBe(next);
  const mistyped = await payments.open('mistyped');
  expect(mistyped.idempotencyKey).not.toBe(closed.idempotencyKey);
});

test('a corrected payment keeps its key, and its earlier inputs are a new payment', async () => {
  const payments = new OpenPayments();
  await begin(payments);
  const mistyped = await payments.open('mistyped');
  const { idempotencyKey } = mistyped;
  // It may have moved the money, so it replaces the payment that already has these inputs.
  await payments.begin(mistyped);
  expect(await payments.correct(mistyped, rent)).toBe(mistyped);
  expect(await keyOf(payments)).toBe(idempotencyKey);
  const next = await payments.open('mistyped');
  expect(next.idempotencyKey).not.toBe(idempotencyKey);
});

test('a payment is not lost when the app is killed while it is corrected', async () => {
  const payments = new OpenPayments();
  const mistyped = await begin(payments, 'mistyped');
  jest.spyOn(keyStore, 'removeItem').mockReturnValue(new Promise(() => {}));
  void payments.correct(mistyped, rent);
  await new Promise(setImmediate);
  expect(await keyOf(new OpenPayments())).toBe(mistyped.idempotencyKey);
});

test('expired payments are removed when the app starts', async () => {
  const payments = new OpenPayments();
  await begin(payments);
  await payments.tidy();
  expect(await keyStore.getAllKeys()).toHaveLength(1);

  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000);
  await payments.tidy();
  expect(await keyStore.getAllKeys()).toHaveLength(0);
});

test('a payment that begins during that cleanup stays', async () => {
  await begin(new OpenPayments());
  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000);
  const payments = new OpenPayments();
  const read = keyStore.getItem;
  jest.spyOn(keyStore, 'getItem').mockImplementationOnce(async (key) => {
    const old = await read(key);
    await begin(payments);
    return old;
  });
  await payments.tidy();
  expect(await keyStore.getAllKeys()).toHaveLength(1);
});

import { deviceSimulator, inOwnWindow } from '@ledgora/platform';
import { askBank, type BankAnswer, lookUp, retryOnce } from '.';

const made = { id: '1' };
const no = { code: null, message: 'No' };
const errors = [{ message: 'A part of this could not be loaded' }] as never;

test.each<[string, object, BankAnswer['status']]>([
  ['something made', { data: { order: { made, userErrors: [] } } }, 'done'],
  ['something made beside an error', { data: { order: { made, userErrors: [] } }, errors }, 'done'],
  ['a reason', { data: { order: { made: null, userErrors: [no] } } }, 'refused'],
  ['a reason beside something made', { data: { order: { made, userErrors: [no] } } }, 'unclear'],
  ['neither', { data: { order: { made: null, userErrors: [] } } }, 'unclear'],
  ['only an error', { data: null, errors }, 'unclear'],
])('an answer with %s', async (_what, answer, status) => {
  const asked = askBank<{ order: { made: typeof made | null } | null }, typeof made>(
    async () => answer as never,
    (order) => order.made,
  );
  expect(await asked).toMatchObject({ status });
});

const lost: BankAnswer<object> = { status: 'unclear', userErrors: [] };
const accessDenied = { ...lost, isAccessDenied: true };
const refusal: BankAnswer<object> = { status: 'refused', userErrors: [no] };
test.each([
  ['denied access twice', accessDenied, accessDenied, true],
  ['denied access and refused', accessDenied, refusal, true],
  ['lost and denied access', lost, accessDenied, false],
  ['denied access and lost', accessDenied, lost, false],
  ['lost and refused', lost, refusal, false],
])(
  'a retried request that was %s is unclear, and needs a warning only if an answer got lost',
  async (...row) => {
    const [, first, second, isAccessDenied] = row;
    const answers = [first, second];
    const answer = await retryOnce(async () => answers.shift() ?? first);
    expect(answer).toMatchObject({ status: 'unclear', userErrors: second.userErrors });
    expect(!!('isAccessDenied' in answer && answer.isAccessDenied)).toBe(isAccessDenied);
  },
);

test('an unclear request is done if the bank has the result, and stays unclear if that can’t be read', async () => {
  expect(await lookUp(lost, async () => made)).toEqual({ status: 'done', made });
  expect(await lookUp(lost, async () => null)).toBe(lost);
  expect(await lookUp(lost, () => Promise.reject(new Error('cut')))).toBe(lost);
  expect(await lookUp(refusal, async () => made)).toBe(refusal);
});

test('a cancelled retry says nothing about the first request, and a slow one isn’t retried', async () => {
  const answers: BankAnswer<object>[] = [lost, { status: 'cancelled' }];
  expect(await retryOnce(async () => answers.shift() ?? lost)).toBe(lost);

  const start = Date.now();
  const ask = jest.fn(async () => {
    jest.spyOn(Date, 'now').mockReturnValue(start + 11_000);
    return lost;
  });
  await retryOnce(ask);
  expect(ask).toHaveBeenCalledTimes(1);
  jest.restoreAllMocks();
});

test.each([
  ['is retried when the user is back', 30_000, made],
  ['isn’t retried after a longer absence, in which the user may have paid elsewhere', 60_000, null],
])('a payment that breaks off in the background %s', async (_what, absence, result) => {
  jest.useFakeTimers();
  const answers: BankAnswer<object>[] = [lost, { status: 'done', made }];
  const ask = jest.fn(async () => answers.shift() ?? lost);
  const answer = retryOnce(ask, { retriesOnReturn: true });
  deviceSimulator.appState.set('background');
  await jest.advanceTimersByTimeAsync(absence);
  expect(ask).toHaveBeenCalledTimes(1);
  deviceSimulator.appState.set('active');
  await jest.advanceTimersByTimeAsync(0);
  expect(await answer).toEqual(result ? { status: 'done', made: result } : lost);
  deviceSimulator.reset();
  jest.useRealTimers();
});

test('a late retry can’t reach another business, to which the user has switched meanwhile', async () => {
  jest.useFakeTimers();
  const ask = jest.fn(async () => {
    deviceSimulator.appState.set('background');
    await new Promise((resolve) => setTimeout(resolve, 20_000));
    deviceSimulator.appState.set('active');
    return lost;
  });
  const answer = retryOnce(ask);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await answer).toBe(lost);
  expect(ask).toHaveBeenCalledTimes(1);
  deviceSimulator.reset();
  jest.useRealTimers();
});

test('a request that breaks off after a long login in the browser doesn’t open that again', async () => {
  jest.useFakeTimers();
  const ask = jest.fn(() =>
    inOwnWindow(async () => {
      deviceSimulator.appState.set('background');
      await new Promise((resolve) => setTimeout(resolve, 20_000));
      deviceSimulator.appState.set('active');
      return lost;
    }, 'activity'),
  );
  const answer = retryOnce(ask, { retriesOnReturn: true });
  await jest.advanceTimersByTimeAsync(60_000);
  expect(await answer).toBe(lost);
  expect(ask).toHaveBeenCalledTimes(1);
  deviceSimulator.reset();
  jest.useRealTimers();
});

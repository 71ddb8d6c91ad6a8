import { askBank, askTwice, type BankAnswer, lookUp } from '.';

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
])('%s is read as it is', async (_what, answer, status) => {
  const asked = askBank<{ order: { made: typeof made | null } | null }, 'order', typeof made>(
    'order',
    async () => answer as never,
    (order) => order.made,
  );
  expect(await asked).toMatchObject({ status });
});

const lost: BankAnswer<object> = { status: 'unclear', userErrors: [] };
const turnedAway = { ...lost, isTurnedAway: true };
const refusal: BankAnswer<object> = { status: 'refused', userErrors: [no] };
test.each([
  ['turned away twice', turnedAway, turnedAway, true],
  ['turned away and refused', turnedAway, refusal, true],
  ['lost and turned away', lost, turnedAway, false],
  ['turned away and lost', turnedAway, lost, false],
  ['lost and refused', lost, refusal, false],
])('what was %s is unclear, and told as such unless nothing got lost', async (...row) => {
  const [, first, second, isTurnedAway] = row;
  const answers = [first, second];
  const answer = await askTwice(async () => answers.shift() ?? first);
  expect(answer).toMatchObject({ status: 'unclear', userErrors: second.userErrors });
  expect(!!('isTurnedAway' in answer && answer.isTurnedAway)).toBe(isTurnedAway);
});

test('what is unclear is done if the bank has it, and stays unclear when nobody can tell', async () => {
  expect(await lookUp(lost, async () => made)).toEqual({ status: 'done', made });
  expect(await lookUp(lost, async () => null)).toBe(lost);
  expect(await lookUp(lost, () => Promise.reject(new Error('cut')))).toBe(lost);
  expect(await lookUp(refusal, async () => made)).toBe(refusal);
});

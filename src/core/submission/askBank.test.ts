import { askBank, type BankAnswer, lookUp } from '.';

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

test('what is unclear is done if the bank has it, and stays unclear when nobody can tell', async () => {
  const lost: BankAnswer<object> = { status: 'unclear', userErrors: [no] };
  expect(await lookUp(lost, async () => made)).toEqual({ status: 'done', made });
  expect(await lookUp(lost, async () => null)).toBe(lost);
  expect(await lookUp(lost, () => Promise.reject(new Error('cut')))).toBe(lost);
  const refused: BankAnswer<object> = { status: 'refused', userErrors: [no] };
  expect(await lookUp(refused, async () => made)).toBe(refused);
});

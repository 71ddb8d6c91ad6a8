import { selectionAfter, stateOf } from './selection';

const wire = { value: 'wire', label: 'Wire' };
const closed = { value: 'check', label: 'Check', disabled: true };
const payments = {
  value: 'payments',
  label: 'Payments',
  options: [{ value: 'ach', label: 'ACH' }, wire, closed],
};

test.each([
  [[], false, ['ach', 'wire']],
  [['wire', 'fees'], 'indeterminate', ['fees', 'ach', 'wire']],
  [['ach', 'fees', 'wire'], true, ['fees']],
])('a group of which %j are chosen', (selected, state, next) => {
  expect(stateOf(payments, selected)).toBe(state);
  expect(selectionAfter(payments, selected, true)).toEqual(next);
});

test('a single choice replaces the previous one', () => {
  expect(selectionAfter(wire, ['ach'], false)).toEqual(['wire']);
  expect(selectionAfter(wire, ['wire'], false)).toEqual(['wire']);
});

import { barSlots } from './barSlots';

const days = (slots: ReturnType<typeof barSlots>) =>
  slots.map(({ date, amount }) => [date.slice(5), amount]);

test('each day has a slot, even without a balance', () => {
  const points = [
    { date: '2024-02-28', amount: 5 },
    { date: '2024-03-01', amount: -7 },
  ];
  expect(days(barSlots(points, 4, '2024-03-02'))).toEqual([
    ['02-28', 5],
    ['02-29', undefined],
    ['03-01', -7],
    ['03-02', undefined],
  ]);
  // After midnight, the next answer adds the new day.
  expect(days(barSlots(points, 2, '2024-02-29'))).toEqual([
    ['02-29', undefined],
    ['03-01', -7],
  ]);
});

test('the labels keep their positions, counted from the last day', () => {
  const labelled = barSlots([], 30, '2024-03-31').filter(({ hasLabel }) => hasLabel);
  expect(labelled.map(({ date }) => Number(date.slice(8)))).toEqual([4, 9, 14, 19, 24, 29]);
});

import { sheetOptions } from './sheetOptions';

const formSheet = { presentation: 'formSheet', sheetInitialDetentIndex: 0 } as const;
const onItsSide = { height: 360, top: 50, isRead: false };

test('sheets of all heights end below the status bar, also in landscape', () => {
  const options = { ...formSheet, sheetAllowedDetents: [0.9, 1] };
  const { sheetAllowedDetents: parts, ...others } = sheetOptions(options, onItsSide);
  // Android crashes unless the detents ascend.
  expect(parts).toEqual([expect.closeTo(279 / 360), expect.closeTo(310 / 360)]);
  expect(others).toMatchObject({ sheetShouldOverflowTopInset: true, sheetInitialDetentIndex: 0 });
});

test('a sheet as high as its content keeps its detents, and other screens keep all options', () => {
  const fitted = { ...formSheet, sheetAllowedDetents: 'fitToContents' } as const;
  expect(sheetOptions(fitted, onItsSide)).toMatchObject(fitted);
  expect(sheetOptions({ title: 'Cards' }, onItsSide)).toEqual({ title: 'Cards' });
});

test('with a screen reader, sheets open at their largest detent', () => {
  const options = { ...formSheet, sheetAllowedDetents: [0.4, 1] };
  expect(sheetOptions(options, { ...onItsSide, isRead: true }).sheetInitialDetentIndex).toBe(1);
});

import { act, renderHook } from '@testing-library/react-native';
import { KitTestRoot } from '../testRoot';
import { useDebounce } from './useDebounce';
import { useLocalizeFilterableDateRange } from './useLocalizeFilterableDateRange';

test('a search begins once the user has stopped typing', () => {
  jest.useFakeTimers();
  const { result, rerender } = renderHook(
    ({ query }: { query: string }) => useDebounce(query, 300),
    {
      initialProps: { query: '' },
    },
  );
  const typeAndWait = (query: string, ms: number) => {
    rerender({ query });
    act(() => jest.advanceTimersByTime(ms));
    return result.current;
  };
  expect([typeAndWait('re', 299), typeAndWait('ren', 299), typeAndWait('rent', 300)]).toEqual([
    '',
    '',
    'rent',
  ]);
  jest.useRealTimers();
});

const [from, until] = [new Date(2026, 2, 1), new Date(2026, 2, 31)];
test.each([
  [{ from, until }, 'Mar 1, 2026 – Mar 31, 2026'],
  [{ from, until: from }, 'Mar 1, 2026'],
  [{ from }, 'Mar 1, 2026 –'],
  [{ until }, '– Mar 31, 2026'],
  [{}, ''],
])('the days of a filter, %j', (range, text) => {
  const { result } = renderHook(useLocalizeFilterableDateRange, { wrapper: KitTestRoot });
  expect(result.current(range)).toBe(text);
});

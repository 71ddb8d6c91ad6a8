import type { DebuggerEvent } from '../debugStore';
import { createPillCorners, PILL_WIDTH } from './pillCorners';
import { selectEvents } from './selectEvents';

test.each([
  [140 - 1, 299, 'topLeft'],
  [140, 299, 'topRight'],
  [140 - 1, 300, 'bottomLeft'],
  [140, 300, 'bottomRight'],
])('a pill dropped at %d, %d goes to %s', (x, y, corner) => {
  const corners = createPillCorners(2 * (140 + PILL_WIDTH / 2), 600);
  expect(corners.closestTo(x, y)).toBe(corner);
});

test('events are found by type and by any of their texts', () => {
  const loop: Record<string, unknown> = { amount: 'Twelve' };
  loop.self = loop;
  const events: DebuggerEvent[] = [
    { id: 'a', type: 'apollo', title: 'Query', timestamp: 0, data: loop },
    { id: 'b', type: 'log', title: 'started', description: 'All Fine', timestamp: 0 },
  ];
  const find = (type: string | undefined, query: string) =>
    selectEvents(events, type, query).map(({ id }) => id);
  expect(find(undefined, '  ')).toEqual(['a', 'b']);
  expect(find('log', '')).toEqual(['b']);
  expect(find(undefined, 'tWELVE')).toEqual(['a']);
  expect(find(undefined, 'all fine')).toEqual(['b']);
  expect(find(undefined, ' fine')).toEqual(['b']);
  expect(find(undefined, ' all')).toEqual([]);
});

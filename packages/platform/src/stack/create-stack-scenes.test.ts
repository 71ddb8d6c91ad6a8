import { arrangeScenes, type Scene, settleScene } from './create-stack-scenes';

/** Lower-case letters are sheets. "P" replaces others with the animation of going back. */
const look = ({ key }: { key: string }) => ({
  seeThrough: key !== key.toUpperCase(),
  replaces: key === 'P' ? ('pop' as const) : ('push' as const),
});
const marks = { opening: '+', open: '', closing: '-' };
const draw = (scenes: Scene[]) =>
  scenes.map(({ route, phase }) => marks[phase] + route.key).join(' ');
const arrange = (scenes: Scene[], keys: string) =>
  arrangeScenes(
    scenes,
    [...keys].map((key) => ({ key })),
    look,
  );

test.each([
  ['push', 'A', 'AB', 'A +B'],
  ['pop', 'AB', 'A', 'A -B'],
  ['a sheet on a sheet', 'Aa', 'Aab', 'A a +b'],
  ['pop to the first of three: the covered one is not seen', 'ABC', 'A', 'A -C'],
  ['pop to the first below two sheets: both fall', 'Aab', 'A', 'A -a -b'],
  ['replace', 'AB', 'AC', 'A -B +C'],
  ['replace as if left', 'AB', 'AP', 'A P -B'],
  ['reset to another base', 'ABC', 'D', '-C +D'],
  ['reset to a base with a screen on it', 'A', 'DE', 'D -A +E'],
  ['reset below a sheet, which slides away over the new base', 'Aa', 'D', '-A +D -a'],
  ['a screen behind a sheet goes away', 'ABb', 'Ab', 'A -B b'],
  ['a covered screen goes away unseen', 'ABC', 'AC', 'A C'],
])('%s', (_name, before, after, drawn) => {
  expect(draw(arrange(arrange([], before), after))).toBe(drawn);
});

test('a screen that is reopened while it closes is opened again, not drawn twice', () => {
  const leaving = arrange(arrange([], 'AB'), 'A');
  expect(draw(arrange(leaving, 'AB'))).toBe('A +B');
});

test('a covered screen is drawn until the one above it has arrived', () => {
  const replaced = arrange(arrange([], 'AB'), 'AC');
  expect(draw(settleScene(replaced, 'C', look))).toBe('A C');
  expect(draw(settleScene(arrange(arrange([], 'AB'), 'A'), 'B', look))).toBe('A');
});

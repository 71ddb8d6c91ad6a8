import { computeGlowPositions, createGlowShape, createRoundedRectPath, equalRadii } from './glow';

const rounded = (positions: number[]) => positions.map((position) => Number(position.toFixed(4)));

test('a square keeps the stops of the turn; a wide box draws them to its middle line', () => {
  expect(rounded(computeGlowPositions(100, 100))).toEqual([0, 0.12, 0.35, 0.5, 0.6, 0.65, 0.7, 1]);
  const wide = computeGlowPositions(300, 100);
  expect(wide[1]).toBeGreaterThan(0.12);
  expect(wide[2]).toBeLessThan(0.35);
});

test('corners never overlap, and vanish where the shape shrinks beyond them', () => {
  expect(createRoundedRectPath(0, 0, 40, 20, { ...equalRadii(30), topLeft: 0 })).toBe(
    'M 0 0 H 30 A 10 10 0 0 1 40 10 V 10 A 10 10 0 0 1 30 20 H 10 A 10 10 0 0 1 0 10 V 0 L 0 0 Z',
  );
  expect(createGlowShape(100, 50, equalRadii(4), 6)).toMatchObject({
    rect: { x: 6, y: 6, width: 88, height: 38 },
    radii: equalRadii(0),
  });
});

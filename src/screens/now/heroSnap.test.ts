import { createHeroSnap, snapTarget } from './heroSnap';

const geometry = { hiddenOffset: 200, isScrollable: true };

test.each([
  [0, null],
  [1.9, null],
  [2, 0],
  [99, 0],
  [100, 200],
  [198, 200],
  [198.1, null],
  [201, null],
])('a list that rests at %d glides to %s', (offset, target) => {
  expect(snapTarget(offset, geometry)).toBe(target);
  expect(snapTarget(offset, { ...geometry, isScrollable: false })).toBeNull();
});

test('a list glides where a finger left it, and never after its own gliding', () => {
  const glides: number[] = [];
  const snap = createHeroSnap((offset) => glides.push(offset));

  // Thrown, it moves on: only its end counts.
  snap.onDragStart();
  snap.onDragEnd(50, 0.3, geometry);
  expect(glides).toEqual([]);
  snap.onMomentumEnd(120, geometry);
  snap.onMomentumEnd(150, geometry);
  expect(glides).toEqual([200]);

  snap.onDragStart();
  snap.onDragEnd(50, -0.29, geometry);
  expect(glides).toEqual([200, 0]);
  snap.onMomentumEnd(50, geometry);

  // Nobody has dragged it.
  snap.onDragEnd(50, 0, geometry);
  snap.onMomentumEnd(50, geometry);
  expect(glides).toEqual([200, 0]);
});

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
])('a list that rests at %d scrolls to %s', (offset, target) => {
  expect(snapTarget(offset, geometry)).toBe(target);
  expect(snapTarget(offset, { ...geometry, isScrollable: false })).toBeNull();
});

test('a list snaps after the user has dragged it, but not after its own scrolling', () => {
  const glides: number[] = [];
  const snap = createHeroSnap((offset) => glides.push(offset));

  // Thrown with speed, the list scrolls on: only the end of that counts.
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

  // The finger already drags the list again when the phone reports the end of the last scroll.
  snap.onDragStart();
  snap.onMomentumEnd(50, geometry);
  snap.onResize(50, geometry);
  expect(glides).toEqual([200, 0]);
  snap.onDragEnd(0, 0, geometry);

  // A drag that ends without having started.
  snap.onDragEnd(50, 0, geometry);
  snap.onMomentumEnd(50, geometry);
  expect(glides).toEqual([200, 0]);
});

/** Slower than that, a list that was let go counts as standing. */
const VELOCITY_LIMIT = 0.3;
/** Nobody sees a list that is so close to its place. */
const SNAP_TOLERANCE = 2;

export interface HeroGeometry {
  /** How far the list is scrolled when the hero has just gone. */
  hiddenOffset: number;
  isScrollable: boolean;
}

/** Where a list glides that came to rest with the hero half in sight; null when it stays. */
export function snapTarget(offset: number, { hiddenOffset, isScrollable }: HeroGeometry) {
  if (!isScrollable || offset <= 0 || offset > hiddenOffset) return null;
  const target = offset < hiddenOffset / 2 ? 0 : hiddenOffset;
  return Math.abs(offset - target) < SNAP_TOLERANCE ? null : target;
}

/** Follows the fingers on the list. It answers neither its own gliding nor scrolling without a finger. */
export function createHeroSnap(glideTo: (offset: number) => void) {
  let isGliding = false;
  let hasDragStarted = false;
  let isDragWithoutStart = false;

  function restAt(offset: number, geometry: HeroGeometry) {
    const target = isDragWithoutStart ? null : snapTarget(offset, geometry);
    if (target === null) return;
    isGliding = true;
    glideTo(target);
  }
  /** The end of its own gliding is told like any other. */
  function endGliding() {
    const wasGliding = isGliding;
    isGliding = false;
    return wasGliding;
  }

  return {
    onDragStart() {
      hasDragStarted = true;
    },
    onDragEnd(offset: number, velocity: number, geometry: HeroGeometry) {
      isDragWithoutStart = !hasDragStarted;
      hasDragStarted = false;
      if (!endGliding() && Math.abs(velocity) < VELOCITY_LIMIT) restAt(offset, geometry);
    },
    onMomentumEnd(offset: number, geometry: HeroGeometry) {
      if (!endGliding()) restAt(offset, geometry);
    },
  };
}

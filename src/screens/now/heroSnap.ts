/** A list that is released below this speed counts as standing still. */
const VELOCITY_LIMIT = 0.3;
/** So small a distance to the target isn't visible, and needs no scrolling. */
const SNAP_TOLERANCE = 2;

export interface HeroGeometry {
  /** The scroll offset at which the hero is just hidden. */
  hiddenOffset: number;
  isScrollable: boolean;
}

/**
 * Returns the offset to scroll to when the list rests with the hero half visible; null if it can
 * stay.
 */
export function snapTarget(offset: number, { hiddenOffset, isScrollable }: HeroGeometry) {
  if (!isScrollable || offset <= 0 || offset > hiddenOffset) return null;
  const target = offset < hiddenOffset / 2 ? 0 : hiddenOffset;
  return Math.abs(offset - target) < SNAP_TOLERANCE ? null : target;
}

/**
 * Snaps the list after the user has dragged it. Scrolling that the app has started itself is
 * ignored.
 */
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
  /** The app's own scrolling ends with the same events as the user's. */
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
      // A phone may report the end of the last scroll when a finger already drags the list again.
      if (!endGliding() && !hasDragStarted) restAt(offset, geometry);
    },
    /** The content has become shorter or longer, which may have moved the list. */
    onResize(offset: number, geometry: HeroGeometry) {
      if (!hasDragStarted) restAt(offset, geometry);
    },
  };
}

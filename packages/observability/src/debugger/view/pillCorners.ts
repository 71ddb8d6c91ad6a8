import type { PillCorner } from '../debugStore';

const MARGIN = 10;
export const PILL_WIDTH = 120;
export const PILL_HEIGHT = 45;

/** The pill's positions in a space of this size, as coordinates of its top left corner. */
export const createPillCorners = (width: number, height: number) => {
  const right = width - PILL_WIDTH - MARGIN;
  const bottom = height - MARGIN;

  return {
    positionOf(corner: PillCorner): { x: number; y: number } {
      'worklet';
      return {
        x: corner === 'topLeft' || corner === 'bottomLeft' ? MARGIN : right,
        y: corner === 'topLeft' || corner === 'topRight' ? MARGIN : bottom,
      };
    },
    closestTo(x: number, y: number): PillCorner {
      'worklet';
      const isLeft = x + PILL_WIDTH / 2 < width / 2;
      if (y < height / 2) return isLeft ? 'topLeft' : 'topRight';
      return isLeft ? 'bottomLeft' : 'bottomRight';
    },
  };
};

import { withAlpha } from '../screen/withAlpha';

export type GlowKind = 'grey' | 'rainbow' | 'green';
type Sweep = readonly [start: string, middle: string, end: string];

const thrice = (sweep: Sweep) => [sweep, sweep, sweep] as const;
const green = (edge: number): Sweep => [
  `rgba(0, 255, 60, ${edge})`,
  'rgba(0, 255, 60, 1)',
  `rgba(0, 255, 60, ${edge})`,
];

export const GLOW_COLORS_DEFAULT = thrice([
  'rgba(166, 107, 245, 0.7)',
  'rgba(71, 47, 255, 1)',
  'rgba(71, 155, 255, 0.7)',
]);
export const GLOW_COLORS_ACTIVATE = [green(0.15), green(0.25), green(0.15)] as const;
export const GLOW_COLORS_LOCKED = thrice([
  'rgba(90, 90, 90, 0.2)',
  'rgba(90, 90, 90, 1)',
  'rgba(90, 90, 90, 0.2)',
]);
/** A sweep for each of the three hard layers. */
export const glowColors = {
  rainbow: GLOW_COLORS_DEFAULT,
  green: GLOW_COLORS_ACTIVATE,
  grey: GLOW_COLORS_LOCKED,
};

export interface CornerRadii {
  topLeft: number;
  topRight: number;
  bottomRight: number;
  bottomLeft: number;
}

const START_DEGREES = 90;
const basePositions = [0, 0.12, 0.35, 0.5, 0.6, 0.65, 0.7, 1];
const radians = (degrees: number) => (degrees * Math.PI) / 180;

/** Moves the stops of a full turn to where an ellipse in the box has them. */
export const computeGlowPositions = (width: number, height: number): number[] =>
  basePositions.map((position) => {
    if (position === 0 || position === 1) return position;
    const angle = radians(START_DEGREES + 360 * position);
    const direction = Math.atan2(height * Math.sin(angle), width * Math.cos(angle));
    const degrees = (direction * 180) / Math.PI;
    return ((((degrees + 360) % 360) - START_DEGREES + 360) % 360) / 360;
  });

/** A colour for each stop; the turn ends as it begins. */
export function wrapAroundColors([start, middle, end]: Sweep): string[] {
  const faint = (color: string) => withAlpha(color, 0.15);
  return [end, faint(end), faint(start), faint(start), start, middle, end, end];
}

const corners = ['topLeft', 'topRight', 'bottomRight', 'bottomLeft'] as const;
const eachCorner = (change: (corner: keyof CornerRadii) => number) =>
  Object.fromEntries(corners.map((corner) => [corner, change(corner)])) as unknown as CornerRadii;

export const equalRadii = (radius: number) => eachCorner(() => radius);

export function createGlowShape(width: number, height: number, radii: CornerRadii, inset = 0) {
  const i = Math.max(inset, 0);
  const rect = {
    x: i,
    y: i,
    width: Math.max(width - 2 * i, 0),
    height: Math.max(height - 2 * i, 0),
  };
  const inner = eachCorner((corner) => Math.max(radii[corner] - i, 0));
  return {
    rect,
    radii: inner,
    clip: createRoundedRectPath(rect.x, rect.y, rect.width, rect.height, inner),
  };
}

export function createRoundedRectPath(
  x: number,
  y: number,
  width: number,
  height: number,
  radii: CornerRadii,
): string {
  const { topLeft, topRight, bottomRight, bottomLeft } = eachCorner((corner) =>
    Math.min(radii[corner], width / 2, height / 2),
  );
  const corner = (radius: number, toX: number, toY: number) =>
    radius > 0 ? `A ${radius} ${radius} 0 0 1 ${toX} ${toY}` : `L ${toX} ${toY}`;
  const right = x + width;
  const bottom = y + height;
  return [
    `M ${x + topLeft} ${y}`,
    `H ${right - topRight}`,
    corner(topRight, right, y + topRight),
    `V ${bottom - bottomRight}`,
    corner(bottomRight, right - bottomRight, bottom),
    `H ${x + bottomLeft}`,
    corner(bottomLeft, x, bottom - bottomLeft),
    `V ${y + topLeft}`,
    corner(topLeft, x + topLeft, y),
    'Z',
  ].join(' ');
}

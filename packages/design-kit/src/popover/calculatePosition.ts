export interface AnchorMeasurement {
  x: number;
  y: number;
  width: number;
  height: number;
}

interface Placement {
  activatorMeasurements: AnchorMeasurement;
  contentHeight: number;
  popoverSpacing: number;
  safeAreaTop: number;
  safeAreaBottom: number;
  screenHeight: number;
  screenPadding: number;
  screenWidth: number;
  platformBottomSpacing: number;
}

/**
 * Below its anchor where there is room, else above it, or over it where there is none above either;
 * aligned with the anchor's right edge.
 */
export function calculatePosition({
  activatorMeasurements: { x, y, width, height },
  contentHeight,
  popoverSpacing,
  safeAreaTop,
  safeAreaBottom,
  screenHeight,
  screenPadding,
  screenWidth,
  platformBottomSpacing,
}: Placement) {
  const bottomReserve = safeAreaBottom + platformBottomSpacing + screenPadding;
  const spaceBelow = screenHeight - (y + height) - bottomReserve;
  const fits = spaceBelow >= contentHeight + popoverSpacing;
  const topAbove = Math.max(safeAreaTop + screenPadding, y - contentHeight - popoverSpacing);
  return {
    top: fits ? y + height + popoverSpacing : topAbove,
    right: Math.max(
      screenPadding,
      Math.min(screenWidth - (x + width), screenWidth - 2 * screenPadding),
    ),
  };
}

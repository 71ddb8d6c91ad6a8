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
  safeAreaBottom: number;
  screenHeight: number;
  screenPadding: number;
  screenWidth: number;
  platformBottomSpacing: number;
}

/** Below its anchor where there is room, else above it; aligned with the anchor's right edge. */
export function calculatePosition({
  activatorMeasurements: { x, y, width, height },
  contentHeight,
  popoverSpacing,
  safeAreaBottom,
  screenHeight,
  screenPadding,
  screenWidth,
  platformBottomSpacing,
}: Placement) {
  const bottomReserve = safeAreaBottom + platformBottomSpacing + screenPadding;
  const spaceBelow = screenHeight - (y + height) - bottomReserve;
  const fits = spaceBelow >= contentHeight + popoverSpacing;
  const maxWidth = screenWidth - 2 * screenPadding;
  return {
    top: fits ? y + height + popoverSpacing : y - contentHeight - popoverSpacing,
    right: Math.max(screenPadding, Math.min(screenWidth - (x + width), maxWidth)),
    maxWidth,
  };
}

/** The assumed width of a tab that hasn't been drawn yet. */
const USUAL_WIDTH = 80;

/** The scroll offset that puts a tab in the middle of the window. */
export function offsetToTab(
  index: number,
  widths: readonly (number | undefined)[],
  windowWidth: number,
): number {
  const widthOf = (tab: number) => widths[tab] ?? USUAL_WIDTH;
  let start = 0;
  for (let tab = 0; tab < index; tab++) start += widthOf(tab);
  return Math.max(0, start + widthOf(index) / 2 - windowWidth / 2);
}

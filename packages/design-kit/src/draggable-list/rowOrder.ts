/** The rows with one of them somewhere else. */
export function moveRow<Row>(rows: readonly Row[], from: number, to: number): Row[] {
  const moved = [...rows];
  moved.splice(to, 0, ...moved.splice(from, 1));
  return moved;
}

/** Which place a dragged row takes: the one below all others whose middle its upper edge has passed. */
export function placeAt(top: number, otherHeights: readonly number[]): number {
  let middle = 0;
  let place = 0;
  for (const height of otherHeights) {
    middle += height / 2;
    if (top <= middle) break;
    middle += height / 2;
    place += 1;
  }
  return place;
}

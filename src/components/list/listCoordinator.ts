import { type Signal, signal } from '@preact/signals-core';

/** Whether a row or a neighbour is pressed or swiped, as flags of one number. */
export const ROW_ACTIVE = 1;
export const NEXT_ROW_ACTIVE = 2;
export const PREVIOUS_ROW_ACTIVE = 4;

/** Tells a row when it or a neighbour is pressed or swiped, without rendering the others. */
export class ListCoordinator {
  private readonly active = new Map<string, Set<number>>();
  private readonly rows = new Map<number, Signal<number>>();

  setActiveInteraction(type: string, index: number) {
    const rows = this.active.get(type) ?? new Set();
    if (rows.has(index)) return;
    this.active.set(type, rows.add(index));
    this.refreshAround(index);
  }

  clearActiveInteraction(type: string, index: number) {
    if (this.active.get(type)?.delete(index)) this.refreshAround(index);
  }

  /** The flags of a row. */
  getActiveInteractionSignal(index: number) {
    let row = this.rows.get(index);
    if (!row) this.rows.set(index, (row = signal(this.compute(index))));
    return row;
  }

  private isActive(index: number) {
    return [...this.active.values()].some((rows) => rows.has(index));
  }

  private compute(index: number) {
    return (
      (this.isActive(index) ? ROW_ACTIVE : 0) |
      (this.isActive(index + 1) ? NEXT_ROW_ACTIVE : 0) |
      (this.isActive(index - 1) ? PREVIOUS_ROW_ACTIVE : 0)
    );
  }

  private refreshAround(changed: number) {
    for (const index of [changed - 1, changed, changed + 1]) {
      const row = this.rows.get(index);
      if (row) row.value = this.compute(index);
    }
  }
}

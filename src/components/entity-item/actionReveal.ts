import { isValidElement, type ReactNode } from 'react';
import { BUTTON_SIZE, IconButton, type IconButtonProps } from '#components/icons';

/** An action appears around `center`, in points that the row has moved, within `revealWindow`. */
export interface ActionReveal {
  center: number;
  revealWindow: number;
}

export const MAX_ACTIONS = 3;

const widthOf = (action: ReactNode) =>
  isValidElement<IconButtonProps>(action) && action.type === IconButton
    ? BUTTON_SIZE[action.props.size ?? 'medium']
    : BUTTON_SIZE.medium;

/** The action at the row's edge comes first, each further one after it. */
export function getActionRevealMetrics(
  actions: readonly ReactNode[],
  startOffset: number,
  gap: number,
): (ActionReveal | undefined)[] {
  const metrics: (ActionReveal | undefined)[] = new Array(MAX_ACTIONS).fill(undefined);
  let offset = startOffset;
  const kept = actions.slice(0, MAX_ACTIONS);
  for (let i = kept.length - 1; i >= 0; i--) {
    const width = widthOf(kept[i]);
    metrics[i] = { center: offset + width / 2, revealWindow: Math.max(width / 2, 1) };
    offset += width + gap;
  }
  return metrics;
}

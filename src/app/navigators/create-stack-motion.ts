import { reduceMotion } from '@ledgora/platform';
import type { NativeStackNavigationOptions } from '@react-navigation/native-stack';

export const transitionTime = 300;
const easing = 'cubic-bezier(0.2, 0.8, 0.2, 1)';

const entrances: Record<string, Keyframe[]> = {
  none: [],
  fade: [{ opacity: 0 }, { opacity: 1 }],
  fade_from_bottom: [
    { opacity: 0, translate: '0 8%' },
    { opacity: 1, translate: '0 0' },
  ],
  slide_from_left: [{ translate: '-100% 0' }, { translate: '0 0' }],
  slide_from_bottom: [{ translate: '0 100%' }, { translate: '0 0' }],
  slide_from_right: [{ translate: '100% 0' }, { translate: '0 0' }],
};
/** How a screen gives way to one that slides over it. */
export const givingWay: Keyframe[] = [{ translate: '0 0' }, { translate: '-25% 0' }];

/** How a screen comes; it leaves the same way backwards. */
export function entranceOf({ animation, presentation }: NativeStackNavigationOptions): Keyframe[] {
  const usual = /transparent/i.test(presentation ?? '')
    ? 'fade'
    : (presentation ?? 'card') === 'card'
      ? 'slide_from_right'
      : 'slide_from_bottom';
  return entrances[animation ?? usual] ?? entrances[usual] ?? [];
}

/**
 * Moves an element; true once it has arrived, false when something else took hold of it. Without
 * frames it only takes the time. Afterwards the element's own style holds, unless it `staysAway`.
 */
export async function move(
  element: Element,
  frames: Keyframe[],
  { time = transitionTime, staysAway = false } = {},
): Promise<boolean> {
  for (const animation of element.getAnimations()) animation.cancel();
  const duration = reduceMotion.get() ? 0 : time;
  const animation = element.animate(frames, { duration, easing, fill: 'both' });
  try {
    await animation.finished;
  } catch {
    return false;
  }
  if (!staysAway) animation.cancel();
  return true;
}

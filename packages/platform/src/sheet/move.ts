import { reduceMotion } from '../accessibility/accessibility';

export const transitionTime = 300;
const easing = 'cubic-bezier(0.2, 0.8, 0.2, 1)';

/**
 * Animates an element. Resolves to true once it has arrived, and to false when another movement has
 * replaced this one. Without keyframes it only takes the time. Afterwards the element's own style
 * applies, unless it `staysAway`.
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

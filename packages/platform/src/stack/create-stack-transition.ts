import { useEffect, useLayoutEffect, useRef } from 'react';
import type { SceneProps } from './create-stack-scene.web';

/**
 * Animates a scene when it opens, closes, is covered or uncovered, and sends the same events as the
 * native stack.
 */
export function useTransition(
  { route, navigation, phase, cover, onSettled }: SceneProps,
  play: () => Promise<void>,
) {
  const isClosing = phase === 'closing';
  const isCovered = cover !== undefined;
  const goesAway = isClosing || isCovered;
  const motion = useRef<Promise<void>>(undefined);
  const isNew = useRef(true);

  // Before the first frame, or the screen would flash at its final position.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only these changes start an animation
  useLayoutEffect(() => {
    // Screens that a link adds below another one were never visible.
    if (!isNew.current || !isCovered) motion.current = play();
  }, [isClosing, isCovered]);

  // After the animation has started: the screen's own effects, which add its listeners, run in between.
  // biome-ignore lint/correctness/useExhaustiveDependencies: as above
  useEffect(() => {
    const wasSeen = !isNew.current || !isCovered;
    isNew.current = false;
    if (!wasSeen) return;
    let isCurrent = true;
    const emit = (type: 'transitionStart' | 'transitionEnd') =>
      navigation.emit({ type, target: route.key, data: { closing: goesAway } });
    emit('transitionStart');
    motion.current?.then(() => {
      if (!isCurrent) return;
      emit('transitionEnd');
      // A covered scene that closes is removed when the scene above it has arrived.
      if (!isCovered) onSettled(route.key);
    });
    return () => {
      isCurrent = false;
    };
  }, [isClosing, isCovered]);
}

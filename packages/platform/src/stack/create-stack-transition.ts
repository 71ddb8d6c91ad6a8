import { useEffect, useLayoutEffect, useRef } from 'react';
import type { SceneProps } from './create-stack-scene.web';

/**
 * Plays a scene's motion whenever it comes, goes, is covered or uncovered, and sends the events of
 * the native stack around it.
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

  // Before the first frame, or the screen would be seen where it is going to arrive.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a motion belongs to these changes alone
  useLayoutEffect(() => {
    // Screens that a link puts below another one were never seen.
    if (!isNew.current || !isCovered) motion.current = play();
  }, [isClosing, isCovered]);

  // Later than the motion: the screen's own effects, which add its listeners, run in between.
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
      // What leaves under a cover is gone as soon as the cover has arrived.
      if (!isCovered) onSettled(route.key);
    });
    return () => {
      isCurrent = false;
    };
  }, [isClosing, isCovered]);
}

import { useEffect, useRef, useState } from 'react';
import type { ScreenData } from '#components/screen-data';

/** Shorter loads show no skeleton. */
const BLANK_MS = 200;
const SHORTEST_SKELETON_MS = 300;

/** Keeps a skeleton from flashing up: it appears late, and stays for a moment. */
export function useDelayedSkeletonLoading(status: ScreenData<unknown>['status']) {
  const [isVisible, setVisible] = useState(false);
  const shownAt = useRef(0);
  const isWaiting = status === 'loading';

  useEffect(() => {
    if (isWaiting === isVisible) return;
    const change = () => {
      shownAt.current = performance.now();
      setVisible(isWaiting);
    };
    const age = performance.now() - shownAt.current;
    const delay = isWaiting ? BLANK_MS : SHORTEST_SKELETON_MS - age;
    if (delay <= 0) return change();
    const timer = setTimeout(change, delay);
    return () => clearTimeout(timer);
  }, [isWaiting, isVisible]);

  return {
    showLoadingBlank: isWaiting && !isVisible,
    showLoadingSkeleton: isVisible && status !== 'failed',
  };
}

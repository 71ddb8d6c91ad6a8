import { useEffect, useRef } from 'react';
import { useShowToast } from './ToastProvider';
import type { Cover } from './toastQueue';

/** Covers the app with a message until a promise settles, or the screen closes. */
export function useWhileLoading() {
  const { coverApp } = useShowToast();
  const cover = useRef<Cover>(undefined);
  useEffect(() => () => cover.current?.end(), []);
  return async <Answer>(message: string, work: () => Promise<Answer>) => {
    const own = coverApp(message);
    cover.current = own;
    try {
      return await work();
    } finally {
      own.end();
    }
  };
}

import { Observability } from '@ledgora/observability';
import { afterInteractions } from '@ledgora/platform';
import { useFocusEffect } from '@react-navigation/native';
import { useCallback, useRef, useState } from 'react';

type Loader = () => Promise<unknown>;

/** Once the screen is idle, loads data for a sheet that is likely to be opened next. */
export function usePreload(loaders: Loader | readonly Loader[], { skip = false } = {}) {
  const [isDone, setIsDone] = useState(false);
  const list = useSameList(typeof loaders === 'function' ? [loaders] : loaders);

  useFocusEffect(
    useCallback(() => {
      if (isDone || skip) return;
      afterInteractions(async () => {
        try {
          await Promise.allSettled(list.map((load) => load()));
          setIsDone(true);
        } catch (error) {
          Observability.logger.error({
            tags: ['usePreload'],
            message: 'Exception preloading',
            error,
          });
        }
      });
    }, [isDone, skip, list]),
  );
}

/** Returns the previous list as long as the items are the same. */
function useSameList<T>(list: readonly T[]) {
  const latest = useRef(list);
  const isSame =
    list.length === latest.current.length && list.every((item, i) => item === latest.current[i]);
  if (!isSame) latest.current = list;
  return latest.current;
}

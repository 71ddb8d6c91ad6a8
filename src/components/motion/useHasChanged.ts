import { useEffect, useRef } from 'react';

/** Whether one of these values has changed since the previous render. */
export function useHasChanged(watched: readonly unknown[]) {
  const previous = useRef(watched);
  const changed =
    watched.length !== previous.current.length ||
    watched.some((value, i) => !Object.is(value, previous.current[i]));
  useEffect(() => {
    previous.current = watched;
  });
  return changed;
}

import { useEffect, useRef } from 'react';

/** Whether this drawing differs from the one before in what is watched. */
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

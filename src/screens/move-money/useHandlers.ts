import { useLayoutEffect, useRef, useState } from 'react';

type Handlers = Record<string, (...values: never[]) => void>;

/**
 * The same functions for as long as the page stands, which do what the latest ones do: a memoized part of
 * the page isn't drawn anew for them.
 */
export function useHandlers<Latest extends Handlers>(latest: Latest): Latest {
  const current = useRef(latest);
  useLayoutEffect(() => {
    current.current = latest;
  });
  const [lasting] = useState(() =>
    Object.fromEntries(
      Object.keys(latest).map((name) => [
        name,
        (...values: never[]) => current.current[name]?.(...values),
      ]),
    ),
  );
  return lasting as Latest;
}

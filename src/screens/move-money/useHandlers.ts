import { useLayoutEffect, useRef, useState } from 'react';

type Handlers = Record<string, (...values: never[]) => void>;

/**
 * Returns functions that stay the same between renders but call the latest handlers, so that
 * memoized parts of the page don't render again.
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

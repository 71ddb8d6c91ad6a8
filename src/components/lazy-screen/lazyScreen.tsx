import { type ComponentType, useEffect, useReducer } from 'react';
import { NetworkError } from '#components/network-error';

/** A screen whose code is loaded when it is first opened, or a little before. */
type LazyScreen<Props = any> = ComponentType<Props> & { preload(): Promise<void> };

/**
 * Keeps a screen's code out of what loads at start:
 *
 *     component: lazyScreen(() => import('./CardScreen').then((m) => m.CardScreen)),
 *
 * Once the code is there the screen is drawn at once. `React.lazy` would show its fallback first,
 * and React holds back for 300 ms what replaces a fallback.
 */
export function lazyScreen<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
): LazyScreen<Props> {
  let Screen: ComponentType<Props> | undefined;
  let failure: unknown;
  let loading: Promise<void> | undefined;

  const preload = () => {
    loading ??= load().then(
      (component) => {
        Screen = component;
        failure = undefined;
      },
      (error: unknown) => {
        failure = error ?? new Error('A screen could not be loaded');
        loading = undefined;
      },
    );
    return loading;
  };

  function Lazy(props: Props) {
    const [, redraw] = useReducer((count: number) => count + 1, 0);
    const isMissing = !Screen;
    useEffect(() => {
      if (isMissing) void preload().then(redraw);
    }, [isMissing]);

    if (Screen) return <Screen {...props} />;
    if (!failure) return null;
    return <NetworkError error={failure} onRefresh={() => preload().then(redraw)} />;
  }
  return Object.assign(Lazy, { preload });
}

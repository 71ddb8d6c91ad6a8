export interface Scene<Route extends { key: string } = { key: string }> {
  route: Route;
  /** "closing" scenes have left the navigation state, but are drawn until they are out of sight. */
  phase: 'opening' | 'open' | 'closing';
}

export interface Look {
  /** The screen below stays visible: this one is a sheet or a transparent modal. */
  seeThrough: boolean;
  /** Whether a screen that replaces others opens like a new one, or as if the user went back to it. */
  replaces: 'push' | 'pop';
}

/** Updates the scenes to match the routes, from the bottom of the stack to the top. */
export function arrangeScenes<Route extends { key: string }>(
  scenes: readonly Scene<Route>[],
  routes: readonly Route[],
  lookOf: (route: Route) => Look,
): Scene<Route>[] {
  const top = routes.at(-1);
  const replacesByPop =
    !!top && !scenes.some(({ route }) => route.key === top.key) && lookOf(top).replaces === 'pop';

  const result = routes.map((route): Scene<Route> => {
    const known = scenes.find((scene) => scene.route.key === route.key);
    if (known && known.phase !== 'closing') return { ...known, route };
    // Only the top screen is animated, and none when the app starts.
    const arrives = route === top && scenes.length > 0 && !replacesByPop;
    return { route, phase: arrives ? 'opening' : 'open' };
  });

  const arriving = result.findIndex(({ phase }) => phase === 'opening');
  const remains = ({ route: { key } }: Scene<Route>) => routes.some((route) => route.key === key);
  scenes.forEach((scene, index) => {
    if (remains(scene)) return;
    if (isHidden(scenes, index, lookOf)) return;
    const neighbour = scenes
      .slice(0, index)
      .findLast((lower) => result.some(({ route }) => route.key === lower.route.key));
    // If no screen below a sheet remains, the sheet slides away over the new ones.
    const staysOnTop = lookOf(scene.route).seeThrough && !scenes.slice(0, index).some(remains);
    const place =
      replacesByPop || staysOnTop
        ? result.length
        : neighbour
          ? result.findIndex(({ route }) => route.key === neighbour.route.key) + 1
          : Math.max(0, arriving);
    result.splice(place, 0, { ...scene, phase: 'closing' });
  });
  return result;
}

/** Runs when a scene's transition has ended, and removes closed scenes that are out of sight. */
export function settleScene<Route extends { key: string }>(
  scenes: readonly Scene<Route>[],
  key: string,
  lookOf: (route: Route) => Look,
): Scene<Route>[] {
  const settled = scenes.flatMap((scene): Scene<Route>[] => {
    if (scene.route.key !== key) return [scene];
    return scene.phase === 'closing' ? [] : [{ ...scene, phase: 'open' }];
  });
  return settled.filter(
    ({ phase }, index) => phase !== 'closing' || !isHidden(settled, index, lookOf),
  );
}

/** Whether an open, opaque scene covers this one. */
export const isHidden = <Route extends { key: string }>(
  scenes: readonly Scene<Route>[],
  index: number,
  lookOf: (route: Route) => Look,
) =>
  scenes.some(
    ({ route, phase }, above) => above > index && phase === 'open' && !lookOf(route).seeThrough,
  );

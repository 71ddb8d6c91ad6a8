export interface Scene<Route extends { key: string } = { key: string }> {
  route: Route;
  /** "closing" scenes have left the navigation state and are drawn until they are out of sight. */
  phase: 'opening' | 'open' | 'closing';
}

export interface Look {
  /** What lies below stays visible: a sheet or a transparent modal. */
  seeThrough: boolean;
  /** A screen that takes the place of others comes as if these were opened or left. */
  replaces: 'push' | 'pop';
}

/** Brings what is drawn in line with the routes, from the lowest scene to the one on top. */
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
    // Only the top one is seen to arrive; the first scenes of all are there from the start.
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
    // A sheet above everything that is left slides away over what comes instead.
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

/** The scene's transition has ended: what it carried away or covered is no longer drawn. */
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

/** Whether an opaque scene lies still above one. */
export const isHidden = <Route extends { key: string }>(
  scenes: readonly Scene<Route>[],
  index: number,
  lookOf: (route: Route) => Look,
) =>
  scenes.some(
    ({ route, phase }, above) => above > index && phase === 'open' && !lookOf(route).seeThrough,
  );

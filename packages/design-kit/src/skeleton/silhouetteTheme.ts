import type { ColorKey, KitTheme } from '@ledgora/design-tokens';

const silhouettes = new WeakMap<KitTheme, Map<string, KitTheme>>();

const isSeeThrough = (color: string) => /^transparent$|, 0\)$/.test(color);

/**
 * The theme with a single colour for everything, so that texts, icons and boxes are plain shapes.
 */
export function silhouetteTheme(theme: KitTheme, key: ColorKey): KitTheme {
  const known = silhouettes.get(theme) ?? new Map<string, KitTheme>();
  silhouettes.set(theme, known);
  let silhouette = known.get(key);
  if (!silhouette) {
    const colors = theme.colors as Record<string, string>;
    const shape = colors[key];
    const shapes = Object.entries(colors).map(([name, color]) => [
      name,
      isSeeThrough(color) ? color : shape,
    ]);
    silhouette = { ...theme, colors: Object.fromEntries(shapes) };
    known.set(key, silhouette);
  }
  return silhouette;
}

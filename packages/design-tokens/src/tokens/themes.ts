/*
 * Builds the themes by laying partial sets of overrides over one base. Token groups take two
 * forms: entries that keep their notes, with lengths in rem and references unfilled, and plain
 * strings in px. The base and the partials are made in the first form at load, and `toTheme` turns
 * each into the second. `getTheme` then looks up the partials of a theme name and merges them over
 * the plain base, giving a new object on every call. The constants depend on one another, so their
 * order matters.
 */
import { color } from './color';
import { gray, whiteAlpha } from './palettes';
import { border, font, height, motion, shadow, space, width, zIndex } from './scales';
import {
  breakpoints,
  createMetaThemeBase,
  getTokenNames,
  type TokenEntry,
  type TokenGroups,
  tokenGroupNamesToRems,
  tokenGroupToRems,
  toPxs,
} from './units';

/**
 * The one list behind both the `TokenThemeName` type and the check in `createGetTheme`, so a name
 * added here must also get an entry in `themeToPartialsMap`.
 */
export const themeNames = [
  'light',
  'dark-experimental',
  'light-mobile',
  'dark-mobile-experimental',
] as const;
export type TokenThemeName = (typeof themeNames)[number];
type PartialName = 'light' | 'dark-experimental' | 'mobile';

export const themeNameLight = 'light';
export const themeNameDefault = themeNameLight;

/** The partial themes that are merged over the base for each theme, in this order. */
export const themeToPartialsMap: Readonly<Record<TokenThemeName, readonly PartialName[]>> = {
  light: ['light'],
  'dark-experimental': ['dark-experimental'],
  'light-mobile': ['light', 'mobile'],
  'dark-mobile-experimental': ['dark-experimental', 'mobile'],
};

/**
 * The keys become the group names. They decide through `tokenGroupNamesToRems` whether a group is
 * converted: `color`, `motion` and `zIndex` aren't in that list and keep their values as written.
 */
const groups = { border, breakpoints, color, font, height, motion, shadow, space, width, zIndex };
type GroupName = keyof typeof groups;

/** Tokens with their notes, and with lengths in rem, for web tools. */
export type MetaTheme = { [Name in GroupName]: Record<keyof (typeof groups)[Name], TokenEntry> };
/** Plain values, with lengths in px. */
export type TokenTheme = { [Name in GroupName]: Record<keyof (typeof groups)[Name], string> };
/**
 * Token names are plain strings here, so the compiler doesn't compare them with the base. A name
 * that the base lacks adds a token instead of overriding one.
 */
type MetaThemePartial = { [Name in GroupName]?: Record<string, Partial<TokenEntry>> };

export const metaThemeBase: MetaTheme = createMetaThemeBase(groups);

/**
 * Converts the same groups as the base does, so that both layers of a merge use the same unit: a
 * font value of -0.54px becomes -0.03375rem. A group that is present but undefined is passed
 * through.
 */
export const createMetaThemePartial = (partial: MetaThemePartial): MetaThemePartial =>
  Object.fromEntries(
    Object.entries(partial).map(([name, group]) => [
      name,
      group && tokenGroupNamesToRems.includes(name) ? tokenGroupToRems(group as never) : group,
    ]),
  );

/**
 * The entries carry no description, so the base's description survives when the two are merged.
 */
const values = (tokens: Record<string, string>) =>
  Object.fromEntries(Object.entries(tokens).map(([name, value]) => [name, { value }]));
/**
 * Puts the prefix before each role, so `bg-surface` below overrides the token `color-bg-surface`.
 */
const colors = (roles: Record<string, string>) =>
  values(
    Object.fromEntries(Object.entries(roles).map(([role, value]) => [`color-${role}`, value])),
  );

/**
 * Empty because the base already holds the light values.
 */
export const metaThemeLightPartial = createMetaThemePartial({});

export const metaThemeMobilePartial = createMetaThemePartial({
  font: values({
    'font-weight-regular': '400',
    'font-weight-medium': '500',
    'font-weight-semibold': '600',
    'font-weight-bold': '700',
    'font-letter-spacing-densest': '-0.54px',
    'font-letter-spacing-denser': '-0.3px',
    'font-letter-spacing-dense': '-0.2px',
  }),
});

/**
 * The colour and keyword that end one inset shadow; the offsets are written in front of it.
 */
const edge = (alpha: number) => `rgba(204, 204, 204, ${alpha}) inset`;

/**
 * Lists only what differs from the base; a colour that isn't named here keeps its light value. In
 * the bevel, the four inset shadows draw the left, right, bottom and top edges in turn, the top
 * one at twice the opacity.
 */
export const metaThemeDarkPartial = createMetaThemePartial({
  color: colors({
    scheme: 'dark',
    bg: gray[16],
    'bg-surface': gray[15],
    'bg-surface-hover': gray[14],
    'bg-surface-active': gray[13],
    'bg-surface-selected': gray[13],
    'bg-surface-secondary-hover': whiteAlpha[6],
    'bg-surface-secondary-active': whiteAlpha[9],
    'bg-surface-tertiary': whiteAlpha[7],
    'bg-surface-brand-selected': gray[14],
    'bg-fill': gray[15],
    'bg-fill-hover': whiteAlpha[5],
    'bg-fill-active': gray[13],
    'bg-fill-selected': gray[13],
    'bg-fill-disabled': whiteAlpha[5],
    'bg-fill-secondary': whiteAlpha[7],
    'bg-fill-secondary-hover': whiteAlpha[8],
    'bg-fill-secondary-selected': whiteAlpha[10],
    'bg-fill-tertiary': gray[15],
    'bg-fill-brand': gray[1],
    'bg-fill-brand-hover': gray[5],
    'bg-fill-brand-active': gray[4],
    'bg-fill-brand-selected': gray[9],
    'bg-fill-brand-disabled': whiteAlpha[11],
    'bg-fill-transparent': whiteAlpha[8],
    'bg-fill-transparent-hover': whiteAlpha[9],
    'bg-fill-transparent-active': whiteAlpha[10],
    'bg-fill-transparent-selected': whiteAlpha[11],
    text: gray[8],
    'text-secondary': gray[11],
    'text-disabled': gray[13],
    'text-brand-on-bg-fill': gray[15],
    'text-brand-on-bg-fill-disabled': gray[12],
    icon: gray[8],
    'icon-secondary': gray[11],
    'icon-disabled': gray[14],
    'icon-brand': gray[14],
    'border-secondary': gray[14],
    'tooltip-tail-down-border': 'rgba(60, 60, 60, 1)',
    'tooltip-tail-up-border': 'rgba(71, 71, 71, 1)',
  }),
  shadow: values({
    'shadow-bevel-100': `1px 0px 0px 0px ${edge(0.08)}, -1px 0px 0px 0px ${edge(0.08)}, 0px -1px 0px 0px ${edge(0.08)}, 0px 1px 0px 0px ${edge(0.16)}`,
  }),
});

export const metaThemePartials: Readonly<Record<PartialName, MetaThemePartial>> = {
  light: metaThemeLightPartial,
  'dark-experimental': metaThemeDarkPartial,
  mobile: metaThemeMobilePartial,
};
/**
 * The index is valid because 'light' is the name of both a theme and a partial.
 */
export const metaThemeDefaultPartial = metaThemePartials[themeNameDefault];

interface Tree {
  [name: string]: Tree | string | undefined;
}

/** Merges maps deeply into a new one; later values win. */
function deepMerge(layers: readonly Tree[]): Tree {
  const merged: Tree = {};
  for (const layer of layers)
    for (const [name, value] of Object.entries(layer)) {
      // What the earlier layers gave for this name, if anything.
      const below = merged[name];
      // Even an object with nothing below it goes through `deepMerge`, which copies it. Without
      // that, a merged theme would share its groups with the base, and a change to one would show
      // in the others. An undefined value also overwrites.
      merged[name] =
        typeof value === 'object'
          ? deepMerge(typeof below === 'object' ? [below, value] : [value])
          : value;
    }
  return merged;
}

/**
 * The result keeps rem lengths and `var(...)` references; only `toTheme` resolves them.
 */
export const createMetaTheme = (partial: MetaThemePartial) =>
  deepMerge([metaThemeBase, partial] as never) as unknown as MetaTheme;

export const metaThemeDefault = createMetaTheme(metaThemeDefaultPartial);

/** Takes the values alone, with lengths in px and tokens that name another filled in. */
export function toTheme(meta: MetaThemePartial): TokenGroups<string> {
  // References don't say which group they point to, so all groups are flattened into one map.
  // Token names must therefore differ between groups.
  const all = Object.assign({}, ...Object.values(meta)) as Record<string, TokenEntry>;
  // Follows references until none is left, so they mustn't form a circle: `var(--a-space-400)`
  // gives 16px. A name that this theme or partial doesn't hold stays as it was written.
  const plain = (value: string): string =>
    toPxs(
      value.replace(/var\(--a-([\w-]+)\)/g, (reference, name) =>
        all[name] ? plain(all[name].value) : reference,
      ),
    );
  return Object.fromEntries(
    Object.entries(meta).map(([group, tokens]) => [
      group,
      Object.fromEntries(
        Object.entries(tokens).map(([name, { value = '' }]) => [name, plain(value)]),
      ),
    ]),
  );
}

/**
 * The arguments are already plain, so a base token that names another keeps the base's value even
 * if a partial overrides the other.
 */
export function createGetTheme(
  base: TokenGroups<string>,
  partials: Readonly<Record<PartialName, TokenGroups<string>>>,
) {
  return (name: TokenThemeName) => {
    // Names can reach this at run time without a type check.
    if (!themeNames.includes(name)) throw new Error(`There is no token theme "${name}"`);
    const layers = [base, ...themeToPartialsMap[name].map((partial) => partials[partial])];
    return deepMerge(layers) as unknown as TokenTheme;
  };
}

export function createIsTokenName(theme: TokenTheme) {
  // Collected once, so each later check is a single lookup.
  const names = new Set(getTokenNames(theme));
  return (text: string) => names.has(text);
}

/** The class under which a web page applies one partial theme. */
export const createPartialThemeClassName = (partial: string) => `a-partial-theme-${partial}`;

/**
 * The conversion to px happens once here; later calls only merge.
 */
export const getTheme = createGetTheme(toTheme(metaThemeBase), {
  light: toTheme(metaThemePartials.light),
  'dark-experimental': toTheme(metaThemePartials['dark-experimental']),
  mobile: toTheme(metaThemePartials.mobile),
});
export const themeDefault = getTheme('light');
export const isTokenName = createIsTokenName(themeDefault);
/** The only token theme that the phone app takes anything from: its colours. */
export const defaultMobileThemeTokens = getTheme('light-mobile');

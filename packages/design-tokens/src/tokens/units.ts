/** Lengths are written in px, rem or em. A rem is 16 px, and so is an em unless a base is given. */
const base = 16;
const anyLength = /-?\d+(?:\.\d+)?(px|em|rem)/;
const pxLengths = /-?\d+(?:\.\d+)?px/g;
const emAndRemLengths = /-?\d+(?:\.\d+)?(?:em|rem)/g;

export interface TokenEntry {
  value: string;
  /** Tells web developers what the token is for. */
  description?: string;
}
export type TokenGroup<Entry = TokenEntry> = Readonly<Record<string, Entry>>;
export type TokenGroups<Entry = TokenEntry> = Readonly<Record<string, TokenGroup<Entry>>>;

/** The unit of the first length in a value. */
export const getUnit = (value = '') =>
  value.match(anyLength)?.[1] as 'px' | 'em' | 'rem' | undefined;

export function toPx(value = '') {
  const unit = getUnit(value);
  return unit && unit !== 'px' ? `${Number.parseFloat(value) * base}px` : value;
}

export function toEm(value = '', pxPerEm = base) {
  const unit = getUnit(value);
  if (!unit || unit === 'em') return value;
  const px = Number.parseFloat(value) * (unit === 'rem' ? base : 1);
  return `${px / pxPerEm}em`;
}

export function toRem(value = '') {
  const unit = getUnit(value);
  if (!unit || unit === 'rem') return value;
  return `${Number.parseFloat(value) / (unit === 'px' ? base : 1)}rem`;
}

/** Rewrites every px length in a longer value, such as a list of shadows. */
export const rem = (value: string) => value.replace(pxLengths, toRem);
/** Rewrites every em and rem length in a longer value. */
export const toPxs = (value: string) => value.replace(emAndRemLengths, toPx);

export const tokenGroupToRems = <Group extends TokenGroup>(group: Group) =>
  Object.fromEntries(
    Object.entries(group).map(([name, token]) => [name, { ...token, value: rem(token.value) }]),
  ) as Group;

/** The groups whose lengths web pages take in rem. */
export const tokenGroupNamesToRems: readonly string[] = [
  'border',
  'breakpoints',
  'font',
  'height',
  'shadow',
  'space',
  'text',
  'width',
];

export const createMetaThemeBase = <Groups extends TokenGroups>(groups: Groups) =>
  Object.fromEntries(
    Object.entries(groups).map(([name, group]) => [
      name,
      tokenGroupNamesToRems.includes(name) ? tokenGroupToRems(group) : group,
    ]),
  ) as Groups;

/** The CSS custom property of a token. */
export const createVarName = (token: string) => `--a-${token}`;
export const createVar = (token: string) => `var(${createVarName(token)})`;

export const getTokenNames = (theme: TokenGroups<unknown>) =>
  Object.values(theme).flatMap((group) => Object.keys(group));
export const getThemeVarNames = (theme: TokenGroups<unknown>) =>
  getTokenNames(theme).map(createVarName);

const widthInWebLayouts = {
  description: 'Widths at which web layouts change, for containers and media queries.',
};
export const breakpoints = {
  'breakpoints-xs': { value: '0px', ...widthInWebLayouts },
  'breakpoints-sm': { value: '490px', ...widthInWebLayouts },
  'breakpoints-md': { value: '768px', ...widthInWebLayouts },
  'breakpoints-lg': { value: '1040px', ...widthInWebLayouts },
  'breakpoints-xl': { value: '1440px', ...widthInWebLayouts },
};
export const breakpointsAliases = ['xs', 'sm', 'md', 'lg', 'xl'] as const;

interface MediaConditions {
  up: string;
  down: string;
  /** Holds from this breakpoint up to the next. */
  only: string;
}

const getUpMediaCondition = (width: string) => `(min-width: ${toEm(width)})`;
/** Ends just below the breakpoint, so that it belongs to the range above alone. */
const getDownMediaCondition = (width: string) =>
  `(max-width: ${toEm(`${Number.parseFloat(toPx(width)) - 0.04}px`)})`;

export function getMediaConditions<Name extends string>(widths: Record<Name, string>) {
  const entries = Object.entries<string>(widths);
  return Object.fromEntries(
    entries.map(([name, width], i) => {
      const up = getUpMediaCondition(width);
      const next = entries[i + 1]?.[1];
      const only = next ? `${up} and ${getDownMediaCondition(next)}` : up;
      return [name, { up, down: getDownMediaCondition(width), only }];
    }),
  ) as Record<Name, MediaConditions>;
}

import type { ColorKey, RadiusKey, SpacingKey, TextVariantKey } from '@ledgora/design-tokens';

/** Each pair has the colour of unselected tabs, then that of the selected one. */
export interface TabStyle {
  textVariant: TextVariantKey;
  background: readonly [ColorKey, ColorKey];
  pressedBackground: readonly [ColorKey, ColorKey];
  title: readonly [ColorKey, ColorKey];
  count: readonly [ColorKey, ColorKey];
  icon: readonly [ColorKey, ColorKey];
  hasBorder?: boolean;
  /** The line below the selected tab. */
  indicator?: ColorKey;
  radius?: RadiusKey;
  paddingStart: SpacingKey;
  paddingEnd: SpacingKey;
  paddingEndWithBadge: SpacingKey;
  badgeBackground: ColorKey;
  countMargin: SpacingKey;
}

const square: TabStyle = {
  textVariant: 'body-xs',
  background: ['bg-surface', 'bg-fill-brand'],
  pressedBackground: ['bg-surface-brand-active', 'bg-fill-brand-active'],
  title: ['text', 'text-brand-on-bg-fill'],
  count: ['text-secondary', 'text-inverse-secondary'],
  icon: ['icon', 'icon-inverse'],
  hasBorder: true,
  radius: 'medium',
  paddingStart: '300',
  paddingEnd: '300',
  paddingEndWithBadge: '200',
  badgeBackground: 'bg-fill-tertiary',
  countMargin: '200',
};

const rounded: TabStyle = {
  textVariant: 'body-sm/medium',
  background: ['bg-transparent', 'bg-surface-selected'],
  pressedBackground: ['bg-surface-active', 'bg-surface-active'],
  title: ['text', 'text'],
  count: ['text-secondary', 'text-secondary'],
  icon: ['icon', 'icon'],
  radius: 'extraExtraLarge',
  paddingStart: '300',
  paddingEnd: '300',
  paddingEndWithBadge: '300',
  badgeBackground: 'bg-fill-tertiary',
  countMargin: '100',
};

const dark: TabStyle = {
  ...rounded,
  background: ['bg-transparent', 'bg-fill-inverse'],
  pressedBackground: ['bg-fill-inverse-active', 'bg-fill-inverse-active'],
  title: ['text-inverse', 'text-inverse'],
  count: ['text-inverse-secondary', 'text-inverse-secondary'],
  icon: ['icon-inverse', 'icon-inverse'],
  badgeBackground: 'bg-fill-inverse',
};

const underline: TabStyle = {
  textVariant: 'body-sm/medium',
  background: ['bg-transparent', 'bg-transparent'],
  pressedBackground: ['bg-surface-active', 'bg-surface-active'],
  title: ['text-secondary', 'text'],
  count: ['text-secondary', 'text-secondary'],
  icon: ['icon-secondary', 'icon'],
  indicator: 'bg-fill-brand',
  paddingStart: '400',
  paddingEnd: '400',
  paddingEndWithBadge: '100',
  badgeBackground: 'bg-fill-tertiary',
  countMargin: '100',
};

export function useTabBarStyles(
  darkStyling: boolean,
  roundedEdges: boolean,
  underlineStyle = false,
): TabStyle {
  if (darkStyling) return dark;
  if (underlineStyle) return underline;
  return roundedEdges ? rounded : square;
}

import { defaultMobileThemeTokens } from '../tokens';
import {
  backgroundColors,
  borderColors,
  type ColorToken,
  iconColors,
  textColors,
} from '../tokens/color';

const extraColors = {
  'bg-backdrop': 'rgba(0, 0, 0, 0.5)',
  'bg-inverse-transparent-active-experimental': 'rgba(255, 255, 255, 0.2)',
  'bg-transparent': 'rgba(0, 0, 0, 0)',
  'inner-black-shadow': 'rgba(0, 0, 0, 0.1)',
  'mobile-hint-from-direct-light': 'rgba(26, 26, 26, 0.1)',
  'mobile-shadow-from-ambient-light': 'rgba(23, 24, 24, 0.05)',
  'mobile-shadow-from-dim-light': 'rgba(0, 0, 0, 0.2)',
  'mobile-shadow-from-direct-light': 'rgba(0, 0, 0, 0.15)',
  'shadow-black': 'rgba(0, 0, 0, 1)',
};

/** The kit's colours: the tokens of the phone's theme under their plain names, and a few more. */
export function getColors() {
  const tokens = defaultMobileThemeTokens.color;
  const take = <Role extends string>(roles: Record<Role, string>) =>
    Object.fromEntries(
      Object.keys(roles).map((role) => [role, tokens[`color-${role}` as ColorToken]]),
    ) as Record<Role, string>;

  const icons = {
    'icon-vendrix-logo': 'rgba(0, 106, 255, 1)',
    'aurelin-star': tokens['color-border-caution'],
    ...take(iconColors),
  };
  const texts = { 'text-highlighted': 'rgba(247, 247, 247, 1)', ...take(textColors) };
  const borders = take(borderColors);
  const backgrounds = take(backgroundColors);
  return {
    iconColors: icons,
    textColors: texts,
    borderColors: borders,
    backgroundColors: backgrounds,
    colors: { ...extraColors, ...icons, ...texts, ...backgrounds, ...borders },
  };
}

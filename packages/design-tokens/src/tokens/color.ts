import { backgroundColors, borderColors, iconColors, textColors, webColors } from './colorRoles';
import type { TokenEntry } from './units';

const roles = {
  ...backgroundColors,
  ...textColors,
  ...borderColors,
  ...iconColors,
  ...webColors,
};
type Role = keyof typeof roles;
export type ColorToken = `color-${Role}`;

const uses = {
  bg: 'Page background',
  'bg-surface': 'Background of surfaces such as cards and sheets',
  'bg-fill': 'Background of small elements such as buttons and badges',
  text: 'Text',
  border: 'Borders and dividers',
  icon: 'Icons',
  'tooltip-tail': 'Tail of a tooltip',
};

const states = {
  hover: 'hovered',
  active: 'pressed',
  selected: 'selected',
  disabled: 'disabled',
};

/** A note for web developers. The colours of a single component explain themselves. */
function note(role: string) {
  const [, use, variant, state] =
    role.match(
      /^(bg-surface|bg-fill|bg|text|border|icon|tooltip-tail)(?:-(.+?))??(?:-(hover|active|selected|disabled))?$/,
    ) ?? [];
  if (!use) return {};
  const look = variant ? ` in its "${variant}" form` : '';
  const moment = state ? `, while ${states[state as keyof typeof states]}` : '';
  return { description: `${uses[use as keyof typeof uses]}${look}${moment}.` };
}

export const color = Object.fromEntries(
  Object.entries(roles).map(([role, value]) => [`color-${role}`, { value, ...note(role) }]),
) as Record<ColorToken, TokenEntry>;

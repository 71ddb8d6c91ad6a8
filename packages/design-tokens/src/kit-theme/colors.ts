import { backgroundColors, borderColors, iconColors, textColors } from '../tokens/colorRoles';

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

/**
 * The kit's colours: those of the phone's token theme under their plain names, and a few more. They
 * are read directly from their source, because building that theme would slow every start.
 */
export function getColors() {
  const icons = {
    'icon-vendrix-logo': 'rgba(0, 106, 255, 1)',
    'aurelin-star': borderColors['border-caution'],
    ...iconColors,
  };
  const texts = { 'text-highlighted': 'rgba(247, 247, 247, 1)', ...textColors };
  return {
    iconColors: icons,
    textColors: texts,
    borderColors: { ...borderColors },
    backgroundColors: { ...backgroundColors },
    colors: { ...extraColors, ...icons, ...texts, ...backgroundColors, ...borderColors },
  };
}

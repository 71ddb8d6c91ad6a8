export { Illustration, type IllustrationProps, illustrationSizeToThemeKey } from './Illustration';

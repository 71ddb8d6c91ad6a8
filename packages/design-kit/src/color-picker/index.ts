export {
  ColorPicker,
  ColorPickerLauncher,
  type ColorPickerProps,
  ColorPreview,
} from './ColorPicker';
export { Colors, type ColorValue, hexIsLight, isValidColor } from './colors';

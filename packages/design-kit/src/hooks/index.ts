export { useAccessibilityFocus } from './useAccessibilityFocus';
export { useDebounce } from './useDebounce';
export {
  type FilterableDateRange,
  useLocalizeFilterableDateRange,
} from './useLocalizeFilterableDateRange';

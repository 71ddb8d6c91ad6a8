export {
  SegmentedButton,
  type SegmentedButtonOption,
  type SegmentedButtonProps,
} from './SegmentedButton';

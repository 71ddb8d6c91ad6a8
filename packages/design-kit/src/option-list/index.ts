export { Option, type OptionProps } from './Option';
export { OptionList, type OptionListProps } from './OptionList';
export type { OptionItem } from './selection';
export { TestID } from './testIds';
export { useDynamicAccessibilityLabel } from './useDynamicAccessibilityLabel';

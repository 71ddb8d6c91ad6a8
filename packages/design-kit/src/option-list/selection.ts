export interface OptionItem {
  value: string;
  label: string;
  caption?: string;
  disabled?: boolean;
  /** Makes it a group, which is chosen by choosing these. */
  options?: readonly OptionItem[];
}

/** The values that can be chosen in an option: its own, or those of its members. */
export const valuesOf = ({ value, disabled, options }: OptionItem): string[] => {
  if (disabled) return [];
  return options ? options.flatMap(valuesOf) : [value];
};

/** How much of an option is chosen. */
export function stateOf(option: OptionItem, selected: readonly string[]) {
  const values = valuesOf(option);
  const chosen = values.filter((value) => selected.includes(value)).length;
  if (chosen === 0) return false;
  return chosen === values.length || 'indeterminate';
}

/** What is chosen after a press: a group that isn't wholly chosen is then. */
export function selectionAfter(
  option: OptionItem,
  selected: readonly string[],
  allowMultiple: boolean,
): string[] {
  const values = valuesOf(option);
  if (!allowMultiple) return values.slice(0, 1);
  const others = selected.filter((value) => !values.includes(value));
  return stateOf(option, selected) === true ? others : [...others, ...values];
}

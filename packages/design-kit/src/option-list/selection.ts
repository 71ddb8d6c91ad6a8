export interface OptionItem {
  value: string;
  label: string;
  caption?: string;
  disabled?: boolean;
  /** Makes this a group: selecting it selects all its options. */
  options?: readonly OptionItem[];
}

/** The values that an option can select: its own, or those of its group. */
export const valuesOf = ({ value, disabled, options }: OptionItem): string[] => {
  if (disabled) return [];
  return options ? options.flatMap(valuesOf) : [value];
};

/** Whether an option is selected, or "indeterminate" for a group that is partly selected. */
export function stateOf(option: OptionItem, selected: readonly string[]) {
  const values = valuesOf(option);
  const chosen = values.filter((value) => selected.includes(value)).length;
  if (chosen === 0) return false;
  return chosen === values.length || 'indeterminate';
}

/** The selection after a press. A press on a partly selected group selects all of it. */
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

export interface PickerItem {
  /** What identifies it. */
  value: string;
  label: string;
  /** What a screen reader says while it is selected beside a text field. */
  accessibilityLabel?: string;
  submenu?: readonly PickerItem[];
  /** What a search looks at instead of the label. */
  searchQuery?: string;
}

export interface PickerSection {
  title: string;
  items: readonly PickerItem[];
}

/** Sections go before the items beside them. */
export function getPlainItems(
  items: readonly PickerItem[] = [],
  sections?: readonly PickerSection[],
): readonly PickerItem[] {
  return sections ? sections.flatMap((section) => section.items) : items;
}

/** Every item, each followed by those of its submenu. */
export const flattenSelectableItems = (items: readonly PickerItem[]): PickerItem[] =>
  items.flatMap((item) => [item, ...flattenSelectableItems(item.submenu ?? [])]);

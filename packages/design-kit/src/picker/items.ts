export interface PickerItem {
  value: string;
  label: string;
  /** Read by screen readers while the item is selected beside a text field. */
  accessibilityLabel?: string;
  submenu?: readonly PickerItem[];
  /** Searched instead of the label. */
  searchQuery?: string;
}

export interface PickerSection {
  title: string;
  items: readonly PickerItem[];
}

/** The items of all sections if there are any, else the plain items. */
export function getPlainItems(
  items: readonly PickerItem[] = [],
  sections?: readonly PickerSection[],
): readonly PickerItem[] {
  return sections ? sections.flatMap((section) => section.items) : items;
}

/** Every item, each followed by those of its submenu. */
export const flattenSelectableItems = (items: readonly PickerItem[]): PickerItem[] =>
  items.flatMap((item) => [item, ...flattenSelectableItems(item.submenu ?? [])]);

import type { PickerItem, PickerSection } from './items';

/** As an item's `searchQuery`, it lets the item match every search. */
export const SearchValue = { Any: '*' } as const;

export interface PickerHeader {
  type: 'header';
  title: string;
}
export type PickerRow = PickerItem | PickerHeader;

export const isHeader = (row: PickerRow): row is PickerHeader =>
  'type' in row && row.type === 'header';

const isWordCharacter = (character = '') => /\w/.test(character);

/** Whether a word begins where the text holds the query, or ends there if the query is no word. */
function isAtWordStart(text: string, query: string) {
  const isWord = isWordCharacter(query[0]);
  for (let at = text.indexOf(query); at >= 0; at = text.indexOf(query, at + 1))
    if (isWordCharacter(text[at - 1]) !== isWord) return true;
  return false;
}

function scoreItem({ label, searchQuery }: PickerItem, query: string, selected?: PickerItem) {
  const searchText = searchQuery ? searchQuery.toLowerCase() : label;
  const text = searchText.toLowerCase();
  let score = 0;
  if (text.startsWith(query)) score = 2;
  else if (isAtWordStart(text, query)) score = 1;
  if (searchQuery && text === SearchValue.Any) score += 1;
  // The selected item always stays in the results.
  if (selected?.label === searchText) score += 3;
  return score;
}

/** The items that a query finds, the best ones first. */
export function filterItems(
  items: readonly PickerItem[],
  query: string,
  selected?: PickerItem,
): readonly PickerItem[] {
  if (query === '') return items;
  const lowerCased = query.toLowerCase();
  return items
    .map((item) => ({ item, score: scoreItem(item, lowerCased, selected) }))
    .filter(({ score }) => score > 0)
    .sort((a, b) => b.score - a.score)
    .map(({ item }) => item);
}

/** The rows of a list of items, in sections if there are some. */
export function mapSections({
  items = [],
  sections,
  query = '',
  selected,
}: {
  items?: readonly PickerItem[];
  sections?: readonly PickerSection[];
  query?: string;
  selected?: PickerItem;
}): readonly PickerRow[] {
  if (!sections) return filterItems(items, query, selected);
  return sections.flatMap((section) => {
    const found = filterItems(section.items, query, selected);
    return found.length > 0 ? [{ type: 'header', title: section.title } as const, ...found] : [];
  });
}

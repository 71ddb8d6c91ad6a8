export { DividedItems, type DividedItemsProps } from './DividedItems';
export { ListSectionHeader } from './ListSectionHeader';
export { SectionList, type SectionListProps } from './SectionList';

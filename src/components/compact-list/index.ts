export { CompactList, type CompactListProps, type CompactListRow } from './CompactList';

export { CompactList, type CompactListRow } from './CompactList';

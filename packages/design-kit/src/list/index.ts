export {
  createListItemProvider,
  type ListItemKind,
  type RowOfKind,
  useListItemKinds,
} from './createListItemProvider';
export { List, type ListHandle, type ListProps } from './List';

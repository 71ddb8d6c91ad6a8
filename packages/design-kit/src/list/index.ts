export {
  createListItemProvider,
  type ListItemKind,
  useListItemKinds,
} from './createListItemProvider';
export { List, type ListHandle, type ListProps } from './List';
